// Questions and answers as a table: read from what people paste, and written for spreadsheets.
import { docOf, memberOf, textOf } from '#core/model/json.ts';
import { type Doc, isDoc } from '#core/model/record.ts';

export interface TableRow {
  /** In the text, from 1. */
  readonly line: number;
  /** What the row names; the rest stays as it is. */
  readonly fields: Doc;
}

export const columns = [
  'question',
  'answer',
  'keywords',
  'tags',
  'scope',
  'enabled',
  'priority',
  'featureKey',
] as const;

/** A spreadsheet would take these cells for formulas. Those that begin with an apostrophe already get one more, too. */
const formula = /^'*[=+\-@\t\r]/;
const cellOf = (value: unknown) => {
  const text = String(value ?? '');
  return `"${(formula.test(text) ? `'${text}` : text).replaceAll('"', '""')}"`;
};

/** Begins with a mark by which spreadsheets know the letters. */
export const writeCsv = (rows: readonly Doc[]): string =>
  `\uFEFF${[columns.join(','), ...rows.map((row) => columns.map((name) => cellOf(row[name])).join(','))].join('\r\n')}\r\n`;

interface CsvLine {
  readonly line: number;
  readonly cells: readonly string[];
}

/** Quoted cells may hold line breaks. */
function readCells(text: string, mark: string): readonly CsvLine[] {
  const lines: CsvLine[] = [];
  let cells: string[] = [];
  let cell = '';
  let [isQuoted, line, began] = [false, 1, 1];
  const endLine = () => {
    cells.push(cell);
    if (cells.some((one) => one.trim() !== '')) lines.push({ line: began, cells });
    [cells, cell, began] = [[], '', line + 1];
  };
  for (let at = 0; at < text.length; at++) {
    const letter = text[at]!;
    if (isQuoted && letter === '"' && text[at + 1] === '"') {
      cell += '"';
      at++;
    } else if (letter === '"' && (isQuoted || cell === '')) isQuoted = !isQuoted;
    else if (!isQuoted && letter === mark) {
      cells.push(cell);
      cell = '';
    } else if (!isQuoted && letter === '\n') endLine();
    else if (letter !== '\r' || isQuoted) cell += letter;
    if (letter === '\n') line++;
  }
  endLine();
  return lines;
}

/** What stands in the first line decides: a Persian spreadsheet writes semicolons. */
function markOf(text: string): string {
  const [first = ''] = text.split('\n', 1);
  return [',', ';', '\t'].toSorted((a, b) => first.split(b).length - first.split(a).length)[0]!;
}

const withoutQuote = (cell: string) => (cell.startsWith("'") && formula.test(cell) ? cell.slice(1) : cell);

/** As people head their own tables. */
const headings: Readonly<Record<string, (typeof columns)[number]>> = {
  سؤال: 'question',
  سوال: 'question',
  پرسش: 'question',
  السؤال: 'question',
  پاسخ: 'answer',
  جواب: 'answer',
  الجواب: 'answer',
};

function fromCsv(text: string): readonly TableRow[] {
  const [head, ...rows] = readCells(text, markOf(text));
  const names = (head?.cells ?? []).map((name) => {
    const wanted = name.trim().toLowerCase();
    return columns.find((column) => column.toLowerCase() === wanted) ?? memberOf(headings, wanted);
  });
  if (!names.includes('question')) return [];
  return rows.map(({ line, cells }) => ({
    line,
    fields: Object.fromEntries(names.flatMap((name, at) => (name ? [[name, withoutQuote(cells[at] ?? '')]] : []))),
  }));
}

function fromJson(text: string): readonly TableRow[] {
  let value: unknown;
  try {
    value = JSON.parse(text);
  } catch {
    return [];
  }
  const list = Array.isArray(value) ? value : [docOf(value).data].flat();
  return list.filter(isDoc).map((one, index) => ({
    line: index + 1,
    fields: Object.fromEntries(columns.flatMap((name) => (name in one ? [[name, one[name]]] : []))),
  }));
}

const asked = /^(?:سؤال|سوال|پرسش|س|question|q|السؤال)\s*[:：]\s*/iu;
const answered = /^(?:پاسخ|جواب|ج|answer|a|الجواب)\s*[:：]\s*/iu;

/** A question a line, its answer below it, and a blank line before the next. */
function fromText(text: string): readonly TableRow[] {
  const rows: { line: number; lines: string[] }[] = [];
  let isNew = true;
  for (const [index, line] of text.split(/\r?\n/).entries()) {
    if (line.trim() === '') isNew = true;
    else if (isNew || asked.test(line)) {
      rows.push({ line: index + 1, lines: [line.trim()] });
      isNew = false;
    } else rows.at(-1)!.lines.push(line.trim());
  }
  return rows.map(({ line, lines: [question, ...rest] }) => ({
    line,
    fields: { question: question!.replace(asked, ''), answer: rest.join('\n').replace(answered, '') },
  }));
}

const formats: Readonly<Record<string, (text: string) => readonly TableRow[]>> = {
  csv: fromCsv,
  json: fromJson,
  qa: fromText,
};

/** Undefined for a format that nobody knows. */
export const readTable = (format: string, text: string): readonly TableRow[] | undefined =>
  Object.hasOwn(formats, format) ? formats[format]!(text.replace(/^\uFEFF/, '')) : undefined;

const isYes = (value: unknown) =>
  typeof value === 'boolean' ? value : !/^(?:false|0|no|خیر|لا)$/i.test(textOf(value));

/** As the record holds them. */
export const typedFields = (fields: Doc): Doc =>
  Object.fromEntries(
    Object.entries(fields).map(([name, value]) => {
      if (name === 'enabled') return [name, isYes(value)];
      if (name === 'priority') return [name, Math.trunc(Number(textOf(value))) || 0];
      if (name === 'scope') return [name, textOf(value) === 'always' ? 'always' : 'faq'];
      return [name, textOf(value)];
    }),
  );
