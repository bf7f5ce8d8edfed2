// The cells of an exported spreadsheet. A figure is a number that is shown as the app shows it, so that a spreadsheet program can
// go on with it; everything else is a text.

export interface WorkbookCell {
  readonly value: string | number;
  /** How a number is shown, in the language of spreadsheets. */
  readonly format?: string;
}

export const textCell = (value: string): WorkbookCell => ({ value });

/** Marks that keep a sign at the left of its digits; a spreadsheet program takes them for letters. */
const marks = /[\u200e\u200f\u2066-\u2069]/g;
const latin = (text: string) =>
  text
    .replace(/[۰-۹]/g, (digit) => String(digit.charCodeAt(0) - 0x6f0))
    .replace(/[٠-٩]/g, (digit) => String(digit.charCodeAt(0) - 0x660));

const figure = /^([-+−]?)(\d[\d٬,]*)(?:[.٫](\d+))?(?:\s+(\D{1,20}))?$/;
/** "۱۲ میلیون تومان" is no 12. */
const scale = /میلیون|میلیارد|هزار|مليون|مليار|ألف|^[MBK]\b/;
/** Beyond this a number loses digits. */
const mostDigits = 15;

export function figureCell(text: string): WorkbookCell {
  const clean = text.replace(marks, '').trim();
  const [, sign, whole, decimals = '', unit = ''] = figure.exec(latin(clean)) ?? [];
  const digits = whole?.replace(/\D/g, '');
  if (!digits || digits.length + decimals.length > mostDigits || scale.test(unit)) return textCell(text);
  const size = Number(`${digits}.${decimals || '0'}`);
  const shown = `#,##0${decimals && `.${'0'.repeat(decimals.length)}`}${unit && ` "${unit.replaceAll('"', '')}"`}`;
  return {
    value: sign === '-' || sign === '−' ? -size : size,
    format: sign === '+' ? `+${shown};-${shown};${shown}` : shown,
  };
}
