// The picture that people share of an achievement: the mark and a title, one large sentence, where the app is found and,
// if there is one, a code of invitation. Drawn by hand, so that what is seen is exactly what is sent.
import { lightColors } from '../theme/palette.ts';

export interface ShareCard {
  readonly title: string;
  readonly text: string;
  /** A line under the sentence, such as the app's address. */
  readonly place: string;
  /** The line with the code of invitation. */
  readonly invitation?: string;
  readonly rightToLeft: boolean;
}

const width = 1080;
const margin = 96;
const textSize = 72;
const lineHeight = 1.5;
const family = 'Vazirmatn, system-ui, sans-serif';

function linesOf(context: CanvasRenderingContext2D, text: string, room: number): string[] {
  const lines: string[] = [];
  for (const paragraph of text.split('\n')) {
    let line = '';
    for (const word of paragraph.split(' ')) {
      const longer = line ? `${line} ${word}` : word;
      if (line && context.measureText(longer).width > room) {
        lines.push(line);
        line = word;
      } else line = longer;
    }
    lines.push(line);
  }
  return lines;
}

export function drawShareCard(canvas: HTMLCanvasElement, { title, text, place, invitation, rightToLeft }: ShareCard) {
  const context = canvas.getContext('2d')!;
  context.font = `800 ${textSize}px ${family}`;
  const lines = linesOf(context, text, width - 2 * margin);
  const textHeight = lines.length * textSize * lineHeight;
  const footer = invitation ? 150 : 80;

  // Changing the size also wipes the canvas and its settings.
  canvas.width = width;
  canvas.height = Math.max(width, margin + 120 + 80 + textHeight + 80 + footer + margin);
  const { height } = canvas;
  const ground = context.createLinearGradient(width, 0, 0, height);
  ground.addColorStop(0, lightColors.heroStart);
  ground.addColorStop(1, lightColors.heroEnd);
  context.fillStyle = ground;
  context.fillRect(0, 0, width, height);

  const start = rightToLeft ? width - margin : margin;
  const inwards = rightToLeft ? -1 : 1;
  context.direction = rightToLeft ? 'rtl' : 'ltr';
  context.textAlign = 'start';
  context.textBaseline = 'middle';
  drawMark(context, start + inwards * 48, margin + 48);

  const write = (words: string, size: number, weight: number, x: number, y: number, strength = 1) => {
    context.font = `${weight} ${size}px ${family}`;
    context.fillStyle = `rgb(255 255 255 / ${strength})`;
    context.fillText(words, x, y);
  };
  write(title, 44, 700, start + inwards * 124, margin + 48);
  const top = (height - footer + margin - textHeight) / 2 + (textSize * lineHeight) / 2 + 30;
  lines.forEach((line, index) => {
    write(line, textSize, 800, start, top + index * textSize * lineHeight);
  });
  if (invitation) write(invitation, 40, 700, start, height - margin - 70);
  write(place, 36, 500, start, height - margin, 0.8);
}

/** The tick and the coin of the app's mark, on white. */
function drawMark(context: CanvasRenderingContext2D, x: number, y: number) {
  const dot = (dx: number, dy: number, radius: number, color: string) => {
    context.beginPath();
    context.arc(x + dx, y + dy, radius, 0, 2 * Math.PI);
    context.fillStyle = color;
    context.fill();
  };
  dot(0, 0, 48, '#ffffff');
  dot(21, -20, 7, '#f0b429');
  context.beginPath();
  context.moveTo(x - 21, y - 3);
  context.lineTo(x - 6, y + 15);
  context.lineTo(x + 13, y - 9);
  context.lineWidth = 11;
  context.lineCap = 'round';
  context.lineJoin = 'round';
  context.strokeStyle = '#0ba66b';
  context.stroke();
}
