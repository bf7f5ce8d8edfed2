// The file format of a PDF: numbered objects, compressed streams and the table that says where each one stands.

const encoder = new TextEncoder();

/**
 * Here 'deflate' means the zlib format, which is what /FlateDecode expects.
 */
async function deflate(bytes: Uint8Array<ArrayBuffer>): Promise<Uint8Array<ArrayBuffer>> {
  const packed = new Blob([bytes]).stream().pipeThrough(new CompressionStream('deflate'));
  return new Uint8Array(await new Response(packed).arrayBuffer());
}

/**
 * Four digits at least, so that codes can be strung together without separators: 65 gives 0041.
 */
export const hex = (value: number) => value.toString(16).toUpperCase().padStart(4, '0');
/**
 * Goes by UTF-16 units and not by characters, so an emoji gives two groups of four digits, as
 * UTF-16BE text in a PDF needs.
 */
export const hexOfText = (text: string) =>
  Array.from({ length: text.length }, (_, index) => hex(text.charCodeAt(index))).join('');

export class PdfFile {
  readonly #objects: (readonly Uint8Array<ArrayBuffer>[])[] = [];

  /** Gives the number of an object that is written later. */
  reserve(): number {
    // push returns the new length, so numbers begin at 1 and object n lies at index n - 1.
    return this.#objects.push([]);
  }

  write(content: string, id = this.reserve()): number {
    this.#objects[id - 1] = [encoder.encode(content)];
    return id;
  }

  /**
   * The default number is taken at the call, before the compression is awaited, so objects written
   * meanwhile get other numbers.
   */
  async writeStream(content: string | Uint8Array<ArrayBuffer>, entries = '', id = this.reserve()): Promise<number> {
    const bytes = await deflate(typeof content === 'string' ? encoder.encode(content) : content);
    this.#objects[id - 1] = [
      encoder.encode(`<< ${entries} /Filter /FlateDecode /Length ${bytes.length} >>\nstream\n`),
      bytes,
      encoder.encode('\nendstream'),
    ];
    return id;
  }

  async finish(catalog: number, info: number): Promise<Uint8Array<ArrayBuffer>> {
    // The second line tells every program that the file is not plain text.
    const parts: (string | Uint8Array<ArrayBuffer>)[] = ['%PDF-1.7\n%\u00e9\u00e9\n'];
    // Counted in bytes, since each é takes two. The strings added later must be ASCII, because add
    // counts their characters as bytes.
    let length = encoder.encode(parts[0] as string).length;
    const add = (part: string | Uint8Array<ArrayBuffer>) => {
      parts.push(part);
      length += part.length;
    };
    const places = this.#objects.map((content, index) => {
      // The byte at which the object begins, noted before anything of it is added.
      const place = length;
      add(`${index + 1} 0 obj\n`);
      content.forEach(add);
      add('\nendobj\n');
      // Each entry must be exactly 20 bytes long, including the space before the line break.
      return `${String(place).padStart(10, '0')} 00000 n \n`;
    });
    const table = length;
    // One more than the objects, for entry 0, which heads the list of free ones.
    const size = places.length + 1;
    add(`xref\n0 ${size}\n0000000000 65535 f \n${places.join('')}`);
    add(`trailer\n<< /Size ${size} /Root ${catalog} 0 R /Info ${info} 0 R >>\nstartxref\n${table}\n%%EOF\n`);
    return new Uint8Array(await new Blob(parts).arrayBuffer());
  }
}
