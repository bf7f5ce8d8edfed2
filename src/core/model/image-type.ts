// What a picture is, told by its first bytes: the name and the type that come with a file may say anything.

export interface ImageType {
  readonly extension: 'jpg' | 'png' | 'webp';
  readonly mime: `image/${string}`;
}

interface Signature extends ImageType {
  /** By their place, the bytes with which each such file begins. */
  readonly marks: readonly (readonly [place: number, bytes: readonly number[]])[];
}

const signatures: readonly Signature[] = [
  { extension: 'jpg', mime: 'image/jpeg', marks: [[0, [0xff, 0xd8, 0xff]]] },
  { extension: 'png', mime: 'image/png', marks: [[0, [0x89, 0x50, 0x4e, 0x47]]] },
  {
    extension: 'webp',
    mime: 'image/webp',
    marks: [
      [0, [0x52, 0x49, 0x46, 0x46]],
      [8, [0x57, 0x45, 0x42, 0x50]],
    ],
  },
];

/** Undefined for everything that is no picture of ours. */
export const imageTypeOf = (bytes: Uint8Array): ImageType | undefined =>
  signatures.find(({ marks }) =>
    marks.every(([place, mark]) => mark.every((byte, index) => bytes[place + index] === byte)),
  );
