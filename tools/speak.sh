#!/bin/bash
# Speaks the lines of lines.txt into small Ogg clips:  tools/speak.sh [name ...]
# Needs Debian's festival, festvox-us-slt-hts, htsengine, sox and vorbis-tools.
set -euo pipefail
cd "$(dirname "$0")/../Assets/GameResources/sound"
model=$(dpkg -L festvox-us-slt-hts | grep 'htsvoice$')
work=$(mktemp -d); trap 'rm -r "$work"' EXIT

# How each speaker sounds: pitch in half-tones, mouth (below 0.45 is smaller), clearness.
settings() {
  case $1 in
    guide | aside) echo "-fm 2 -a 0.445 -b 0.2" ;;  # aside: what the guide says every time, and so more quietly
    friend) echo "-fm 4.5 -a 0.437 -b 0.2" ;;  # a small creature that asks for something
    *) echo "no speaker is called '$1'" >&2; return 1 ;;
  esac
}

# Words the synthesiser does not know, sound by sound.
cat > "$work/say.scm" <<'END'
(voice_cmu_us_slt_arctic_hts)
(lex.add.entry '("mossmere" nil (((m ao s) 1) ((m ih r) 0))))
END

names=()
while IFS='|' read -r name speaker sentence; do
  name=${name// /} speaker=${speaker// /}
  [[ $name == c_* || $name == en_sd_* ]] || continue
  [[ $# -eq 0 || " $* " == *" $name "* ]] || continue
  # A single word is said more slowly than a sentence.
  pace=0.92; [[ $(wc -w <<< "$sentence") -gt 2 ]] || pace=0.78
  names+=("$name:$speaker:$pace")
  echo "(hts_dump_feats (utt.synth (Utterance Text \"${sentence# }\")) hts_feats_list \"$work/$name.lab\")" >> "$work/say.scm"
done < lines.txt
festival -b "$work/say.scm"

# The loudness of broadcasting (ITU-R BS.1770) at 44.1 kHz, as the renderer of the effects measures it.
loudness() {
  sox "$1" -n biquad 1.5308412 -2.6509799 1.1690790 1 -1.6636551 0.7125954 \
    biquad 1 -2 1 1 -1.9891696 0.9891990 stats 2>&1 | awk '/RMS lev dB/ { print $4 - 0.69 }'
}

speak() {
  local name speaker pace wav out=voice
  IFS=: read -r name speaker pace <<< "$1"
  wav=$work/$name
  [[ $name == c_* ]] || out=time  # the words of the talking clock
  # shellcheck disable=SC2046
  hts_engine -m "$model" $(settings "$speaker") -r "$pace" -ow "$wav.raw.wav" -od "$wav.times" "$work/$name.lab"
  # The model's own pauses before and after tell where the words are: no soft "f" or "p" is cut off.
  local from to
  read -r from to < <(awk '{ n = split($3, sound, /[-+]/); pause = sound[2] == "pau" }
    !pause { if (!from) from = $1; to = $2 } END { print from / 1e7 - 0.03, to / 1e7 + 0.05 }' "$wav.times")
  # Take off the boom and the edge, even out the loud and the soft words.
  sox -V1 "$wav.raw.wav" -r 44100 "$wav.wav" gain -6 trim "$from" "=$to" highpass 110 equalizer 300 0.8q 1.5 \
    treble -3 6000 lowpass 9500 compand 0.004,0.15 6:-60,-50,-30,-18,-12,-9 -2 -40 0.004
  # As loud as every other line, unless a peak would pass -3 dB.
  local gain level=-19
  [[ $speaker != aside ]] || level=-25
  gain=$(awk -v level="$level" -v loud="$(loudness "$wav.wav")" -v room="$(sox "$wav.wav" -n stat -v 2>&1)" \
    'BEGIN { up = level - loud; most = 20 * log(room) / log(10) - 3; print up < most ? up : most }')
  # Only the sharpest "s" is held back: nothing else in the game is so loud above 5 kHz. The stillness before a word goes, its breath stays: who touches wants an answer at once.
  sox "$wav.wav" -r 32000 -b 16 "$wav.out.wav" gain "$gain" mcompand "0.01,0.1 -90,-90,0,0" 5200 "0.002,0.04 -90,-90,-32,-32,0,-20" fade 0 0 0.03 silence 1 0.002 0.03% fade 0.004 pad 0.005 0.05
  # The best quality that fits into 20 KB.
  for quality in 2 1 0 -1; do
    oggenc -Q -q $quality -o "$out/$name.ogg" "$wav.out.wav"
    (( $(stat -c %s "$out/$name.ogg") > 20000 )) || break
  done
}
busy=0
for one in "${names[@]}"; do
  speak "$one" &
  (( ++busy % 8 )) || wait
done
wait
echo "${#names[@]} clips"
