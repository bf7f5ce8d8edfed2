// How large a picture is, told by its first bytes, so that a page keeps its place while the picture is on its way.

export interface PictureSize {
  readonly width: number;
  readonly height: number;
}

/** Undefined for what does not say it. */
export function sizeOfPicture(bytes: Uint8Array): PictureSize | undefined {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  try {
    if (bytes[0] === 0x89) return { width: view.getUint32(16), height: view.getUint32(20) };
    if (bytes[0] === 0xff) return sizeOfJpeg(view);
    if (bytes[0] === 0x52) return sizeOfWebp(view);
  } catch {
    // It ends too early.
    return;
  }
  const [, width, height] = /viewBox="0 0 (\d+) (\d+)"/.exec(new TextDecoder().decode(bytes.subarray(0, 300))) ?? [];
  return width ? { width: Number(width), height: Number(height) } : undefined;
}

/** Goes from part to part until the one that begins the picture. */
function sizeOfJpeg(view: DataView): PictureSize | undefined {
  for (let at = 2; view.getUint8(at) === 0xff; at += 2 + view.getUint16(at + 2)) {
    const kind = view.getUint8(at + 1);
    const isFrame = kind >= 0xc0 && kind <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(kind);
    if (isFrame) return { width: view.getUint16(at + 7), height: view.getUint16(at + 5) };
  }
  return undefined;
}

function sizeOfWebp(view: DataView): PictureSize | undefined {
  const three = (at: number) => view.getUint16(at, true) + (view.getUint8(at + 2) << 16);
  switch (view.getUint8(15)) {
    case 0x58: // "VP8X"
      return { width: three(24) + 1, height: three(27) + 1 };
    case 0x4c: {
      // "VP8L"
      const bits = view.getUint32(21, true);
      return { width: (bits & 0x3fff) + 1, height: ((bits >> 14) & 0x3fff) + 1 };
    }
    default:
      return { width: view.getUint16(26, true) & 0x3fff, height: view.getUint16(28, true) & 0x3fff };
  }
}
