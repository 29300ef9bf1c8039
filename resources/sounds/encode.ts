import { createMp3Encoder } from 'wasm-media-encoders';

const CHUNK_SAMPLES = 1 << 16;
const WAV_HEADER = 44;

export async function mp3(channels: Float32Array[], rate: number, bitrate: 48 | 64): Promise<Buffer> {
  const encoder = await createMp3Encoder();
  encoder.configure({ sampleRate: rate, channels: channels.length === 1 ? 1 : 2, bitrate });
  // The encoder reuses the memory of its results. Copy each part before the next call.
  const parts: Buffer[] = [];
  for (let at = 0; at < channels[0].length; at += CHUNK_SAMPLES)
    parts.push(
      Buffer.from(encoder.encode(channels.map(channel => channel.subarray(at, at + CHUNK_SAMPLES)))),
    );
  return Buffer.concat([...parts, encoder.finalize()]);
}

/** Encodes mono samples as a 16-bit WAV file. */
export function wav(samples: Float32Array, rate: number): Buffer {
  const file = Buffer.alloc(WAV_HEADER + samples.length * 2);
  file.write('RIFF', 0);
  file.writeUInt32LE(file.length - 8, 4);
  file.write('WAVEfmt ', 8);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20);
  file.writeUInt16LE(1, 22);
  file.writeUInt32LE(rate, 24);
  file.writeUInt32LE(rate * 2, 28);
  file.writeUInt16LE(2, 32);
  file.writeUInt16LE(16, 34);
  file.write('data', 36);
  file.writeUInt32LE(samples.length * 2, 40);
  for (const [i, x] of samples.entries()) file.writeInt16LE(Math.round(x * 32767), WAV_HEADER + i * 2);
  return file;
}
