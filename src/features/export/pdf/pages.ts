// The pages of one document: content flows down and goes on on the next page; head and foot stand on each.
import { Canvas, paper } from './canvas.ts';
import { hexOfText, PdfFile } from './pdf-file.ts';
import type { Typesetter } from './typesetter.ts';

export interface PageFrame {
  readonly bottom: number;
  readonly footHeight: number;
  /** Draws the head and tells where the content may begin. */
  readonly drawHead: (canvas: Canvas) => number;
  readonly drawFoot: (canvas: Canvas, y: number, page: number, pages: number) => void;
}

export class Pages {
  readonly #frame: PageFrame;
  readonly #canvases: Canvas[] = [];
  canvas = new Canvas();
  y = 0;
  /** Where the content of each page begins. */
  start = 0;

  constructor(frame: PageFrame) {
    this.#frame = frame;
    this.turn();
  }

  /** The foot of the content: head and foot of the page are outside. */
  get end(): number {
    return paper.height - this.#frame.bottom - this.#frame.footHeight;
  }

  turn() {
    this.canvas = new Canvas();
    this.#canvases.push(this.canvas);
    this.start = this.#frame.drawHead(this.canvas);
    this.y = this.start;
  }

  /** Sees to it that what follows has so much room on its page. */
  need(height: number) {
    if (this.y + height > this.end && this.y > this.start) this.turn();
  }

  async toPdf(title: string, { fonts, rtl }: Typesetter): Promise<Uint8Array<ArrayBuffer>> {
    this.#canvases.forEach((canvas, index) => {
      this.#frame.drawFoot(canvas, this.end, index + 1, this.#canvases.length);
    });
    const file = new PdfFile();
    const tree = file.reserve();
    const resources = file.reserve();
    const pages: number[] = [];
    for (const { content } of this.#canvases) {
      const stream = await file.writeStream(content);
      pages.push(file.write(`<< /Type /Page /Parent ${tree} 0 R /Contents ${stream} 0 R >>`));
    }
    const regular = await fonts.regular.embed(file);
    const bold = await fonts.bold.embed(file);
    file.write(`<< /Font << /regular ${regular} 0 R /bold ${bold} 0 R >> >>`, resources);
    file.write(
      `<< /Type /Pages /Count ${pages.length} /Kids [${pages.map((id) => `${id} 0 R`).join(' ')}]
/Resources ${resources} 0 R /MediaBox [0 0 ${paper.width} ${paper.height}] >>`,
      tree,
    );
    const direction = rtl ? '/R2L' : '/L2R';
    const catalog = file.write(
      `<< /Type /Catalog /Pages ${tree} 0 R /ViewerPreferences << /DisplayDocTitle true /Direction ${direction} >> >>`,
    );
    return file.finish(catalog, file.write(`<< /Title <FEFF${hexOfText(title)}> /Producer (Varnu) >>`));
  }
}
