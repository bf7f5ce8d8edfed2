// One weight of the app's font in a PDF: joins letters as the script wants it, measures them, and embeds what was used.
import * as harfbuzz from 'harfbuzzjs';
import { keepGlyphs } from './keep-glyphs.ts';
import { hex, hexOfText, type PdfFile } from './pdf-file.ts';

export interface Glyph {
  /** Its number in the PDF; the same drawing has one for each text that it stands for, so that copied text is right. */
  readonly code: number;
  /** Where its text begins. */
  readonly at: number;
  /** All lengths are shares of the font size. */
  readonly advance: number;
  readonly width: number;
  readonly right: number;
  readonly up: number;
}

interface Code {
  readonly glyph: number;
  readonly text: string;
  readonly width: number;
}

/** Pictures that the font lacks leave no empty box behind. */
const leftOut = /^[\p{Extended_Pictographic}\p{Emoji_Component}]+$/u;

export class Typeface {
  readonly #name: string;
  readonly #file: ArrayBuffer;
  readonly #font: harfbuzz.Font;
  readonly #unit: number;
  readonly #codes = new Map<string, number>();
  readonly #used: Code[] = [{ glyph: 0, text: '', width: 0 }];

  constructor(name: string, file: ArrayBuffer) {
    this.#name = name;
    this.#file = file;
    const face = new harfbuzz.Face(new harfbuzz.Blob(file));
    this.#font = new harfbuzz.Font(face);
    this.#unit = face.upem;
  }

  /** The glyphs of a text that runs in one direction, from left to right. */
  shape(text: string, rightToLeft: boolean): Glyph[] {
    const buffer = new harfbuzz.Buffer();
    buffer.setClusterLevel(harfbuzz.ClusterLevel.MONOTONE_CHARACTERS);
    buffer.addText(text);
    buffer.guessSegmentProperties();
    buffer.setDirection(rightToLeft ? harfbuzz.Direction.RTL : harfbuzz.Direction.LTR);
    harfbuzz.shape(this.#font, buffer);
    const infos = buffer.getGlyphInfos();
    const positions = buffer.getGlyphPositions();
    const starts = [...new Set(infos.map(({ cluster }) => cluster))].sort((a, b) => a - b);
    const endOf = new Map(starts.map((start, index) => [start, starts[index + 1] ?? text.length]));
    return infos.flatMap(({ codepoint: glyph, cluster }, index) => {
      const part = text.slice(cluster, endOf.get(cluster));
      if (glyph === 0 && leftOut.test(part)) return [];
      const { xAdvance, xOffset, yOffset } = positions[index]!;
      // Readers turn what runs leftwards around letter by letter, also the letters that share one drawing.
      const read = rightToLeft ? Array.from(part).reverse().join('') : part;
      const code = this.#codeOf(glyph, read, xAdvance);
      return {
        code,
        at: cluster,
        advance: xAdvance / this.#unit,
        width: this.#used[code]!.width,
        right: xOffset / this.#unit,
        up: yOffset / this.#unit,
      };
    });
  }

  #codeOf(glyph: number, text: string, advance: number): number {
    const key = `${glyph} ${text}`;
    const known = this.#codes.get(key);
    if (known !== undefined) return known;
    // Signs such as the half-space borrow a drawing and take no room.
    const width = advance === 0 ? 0 : this.#font.glyphHAdvance(glyph) / this.#unit;
    const code = this.#used.push({ glyph, text, width }) - 1;
    this.#codes.set(key, code);
    return code;
  }

  /** Writes the font into the file, with the glyphs used until now. */
  async embed(file: PdfFile): Promise<number> {
    const scale = (value: number) => Math.round((value / this.#unit) * 1000);
    const { ascender, descender } = this.#font.hExtents();
    const drawings = keepGlyphs(
      this.#file,
      this.#used.map(({ glyph }) => glyph),
    );
    const program = await file.writeStream(drawings, `/Length1 ${drawings.length}`);
    // A name of its own, since this is a part of the font.
    const name = `VARNUX+${this.#name}`;
    const descriptor = file.write(
      `<< /Type /FontDescriptor /FontName /${name} /Flags 4 /FontBBox [-1000 -1000 3000 2000] /ItalicAngle 0 /StemV 80
/Ascent ${scale(ascender)} /Descent ${scale(descender)} /CapHeight 700 /FontFile2 ${program} 0 R >>`,
    );
    const glyphs = new DataView(new ArrayBuffer(this.#used.length * 2));
    this.#used.forEach(({ glyph }, code) => {
      glyphs.setUint16(code * 2, glyph);
    });
    const glyphOfCode = await file.writeStream(new Uint8Array(glyphs.buffer));
    const widths = this.#used.map(({ width }) => +(width * 1000).toFixed(2)).join(' ');
    const descendant = file.write(
      `<< /Type /Font /Subtype /CIDFontType2 /BaseFont /${name} /FontDescriptor ${descriptor} 0 R /W [0 [${widths}]]
/CIDSystemInfo << /Registry (Adobe) /Ordering (Identity) /Supplement 0 >> /CIDToGIDMap ${glyphOfCode} 0 R >>`,
    );
    const texts = await file.writeStream(textMap(this.#used.map(({ text }) => text)));
    return file.write(
      `<< /Type /Font /Subtype /Type0 /BaseFont /${name} /Encoding /Identity-H
/DescendantFonts [${descendant} 0 R] /ToUnicode ${texts} 0 R >>`,
    );
  }
}

/** Says which text each code stands for: with it a reader can search, copy and speak the page. */
function textMap(texts: readonly string[]): string {
  const lines = texts.flatMap((text, code) => (text ? `<${hex(code)}> <${hexOfText(text)}>` : []));
  const blocks: string[] = [];
  for (let at = 0; at < lines.length; at += 100) {
    const block = lines.slice(at, at + 100);
    blocks.push(`${block.length} beginbfchar\n${block.join('\n')}\nendbfchar`);
  }
  return `/CIDInit /ProcSet findresource begin
12 dict begin
begincmap
/CIDSystemInfo << /Registry (Adobe) /Ordering (UCS) /Supplement 0 >> def
/CMapName /Adobe-Identity-UCS def
/CMapType 2 def
1 begincodespacerange
<0000> <FFFF>
endcodespacerange
${blocks.join('\n')}
endcmap
CMapName currentdict /CMap defineresource pop
end
end`;
}
