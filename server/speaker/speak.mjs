// Reads texts aloud. A program of its own, which the server starts and talks to through pipes: it is built on eSpeak NG and
// therefore free software under the GNU General Public License, version 3 or later. It imports nothing of Varnu.
//
// Each line that comes in is [{"voice", "text"}]; the one that answers it is {"audio"}, an MP3 in base64, or {"error"}.
import { createInterface } from 'node:readline';
import loadSpeech from '@echogarden/espeak-ng-emscripten';
import { createMp3Encoder } from 'wasm-media-encoders';

const speech = await loadSpeech();
const speaker = await new speech.eSpeakNGWorker();
const encoder = await createMp3Encoder();
const sampleRate = speaker.get_samplerate();
speaker.set_rate(155);

/** Samples from -1 to 1. */
function samplesOf({ voice, text }) {
  const pieces = [];
  speaker.set_voice(voice);
  speaker.synthesize(text, (audio) => {
    if (audio) pieces.push(Float32Array.from(new Int16Array(audio.slice(0)), (sample) => sample / 32_768));
    return false;
  });
  return pieces;
}

function soundOf(parts) {
  encoder.configure({ sampleRate, channels: 1, bitrate: 48 });
  // What the encoder gives is its own memory, which the next piece fills again.
  const encoded = parts.flatMap(samplesOf).map((samples) => Buffer.from(encoder.encode([samples])));
  return Buffer.concat([...encoded, Buffer.from(encoder.finalize())]);
}

for await (const line of createInterface({ input: process.stdin })) {
  let answer;
  try {
    answer = { audio: soundOf(JSON.parse(line)).toString('base64') };
  } catch (error) {
    answer = { error: String(error) };
  }
  process.stdout.write(`${JSON.stringify(answer)}\n`);
}
