import { Mp3Encoder } from '@breezystack/lamejs';

/** Samples per frame, and the encoder's delay in samples. */
const FRAME = 1152;
const DELAY = 576;
/** Lead-in samples, so that the encoder has context for the sound's first samples. */
const RUN_IN = FRAME;

export interface Sound {
  readonly sampleRate: number;
  /** One or two channels, with samples from −1 to 1. */
  readonly channels: readonly Float32Array[];
  readonly loops: boolean;
}

/** Converts samples to padded 16-bit integers. A loop is padded with itself, any other sound with silence. */
function surround(samples: Float32Array, loops: boolean): Int16Array {
  const { length } = samples;
  const result = new Int16Array(RUN_IN + length + FRAME);
  for (let i = 0; i < result.length; i++) {
    const at = i - RUN_IN;
    const sample = loops ? samples[(at + length * RUN_IN) % length]! : (samples[at] ?? 0);
    result[i] = Math.round(Math.max(-1, Math.min(1, sample)) * 32767);
  }
  return result;
}

/** Encodes an ".mp3" file that decodes to exactly the input's length, so that loops have no gap. */
export function encodeMp3({ sampleRate, channels, loops }: Sound, kilobits: number): Uint8Array {
  const { length } = channels[0]!;
  const encoder = new Mp3Encoder(channels.length, sampleRate, kilobits);
  const [left, right] = channels.map((samples) => surround(samples, loops));
  const parts = [encoder.encodeBuffer(left!, right), encoder.flush()];
  const audio = Buffer.concat(parts.map((part) => Uint8Array.from(part)));

  // Some frames have a padding byte, flagged in the third byte of their header.
  const frameAt = (at: number): number =>
    Math.floor((FRAME / 8) * ((kilobits * 1000) / sampleRate)) + ((audio[at + 2]! >> 1) & 1);
  let frames = 0;
  for (let at = 0; at < audio.length; at += frameAt(at)) frames++;
  const delay = DELAY + RUN_IN;
  const padding = frames * FRAME - delay - length;

  // A silent first frame stores how many samples to trim at both ends.
  const info = Buffer.alloc(frameAt(0));
  audio.copy(info, 0, 0, 4);
  let at = 4 + (channels.length === 1 ? 17 : 32);
  at += info.write('Info', at);
  at = info.writeUInt32BE(3, at);
  at = info.writeUInt32BE(frames, at);
  at = info.writeUInt32BE(info.length + audio.length, at);
  info.write('LAME3.100', at);
  info.writeUIntBE((delay << 12) | padding, at + 21, 3);
  return Buffer.concat([info, audio]);
}
