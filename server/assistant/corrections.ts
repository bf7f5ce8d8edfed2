// Short sentences behind something that was told: the same once more, or what was wrong in it.
import { isAccount, type Reading } from './reading.ts';
import { listed } from './words/spelling.ts';

const onceMore = listed('دیگه دیگر دیگم دیگهم another more');
/** "دو تومن دیگه هم امروز گرفت": the same again, and no correction. */
export const isOnceMore = (reading: Reading): boolean => {
  const { amounts, counts, words, pieces, unknown, text } = reading;
  const figures = [...amounts, ...counts.filter(({ unit }) => unit === '')];
  return (
    !/[؟?]/.test(text) &&
    figures.length === 1 &&
    onceMore.has(words[figures[0]!.to]?.word ?? '') &&
    unknown.length === 0 &&
    pieces.every((piece) => isAccount(reading, piece) || piece.named.length + piece.titles.length < 2)
  );
};

const regrets = listed(`
  نه نخیر ببخشید ببخش شرمنده پوزش اشتباه غلط اشتباهی تصحیح اصلاح منظورم یادم درواقع no sorry oops actually mistake لا عفوا قصدي`);
const edge = /(?<=[،,؛;.!:])\s+|\s+(?=(?:ولی|اما|چون|که)\s)|(?<=(?<!\p{L})(?:اشتباه|غلط)ی?\s(?:نوشتم|زدم|گفتم|شد))\s+/u;

const denied = /([\d۰-۹]+)(?:\s(?:هزار|میلیون|تومن|تومان))*\sنبود[،,]?\s+/u;
const mending = /\s(?:درست|اصلاح)ش\sکن\S*$/u;
/** "مرغه ۶۴۰ نبود ۴۶۰ بود درستش کن", where 640 was just told. */
function withoutDenied(text: string, before: Reading | undefined): string {
  const [, figure] = denied.exec(text) ?? [];
  return figure && before?.text.includes(figure) ? text.replace(denied, '').replace(mending, '') : text;
}

/** "تصحیح می‌کنم: یک میلیون و ششصد بود، رسید را پیدا کردم": only what was wrong, without the reason. */
export function correctionIn(
  { text, words }: Reading,
  read: (part: string) => Reading,
  before: Reading | undefined,
): Reading | undefined {
  const right = withoutDenied(text, before);
  const isDenied = right !== text;
  if (/[؟?]/.test(text) || !(isDenied || words.some(({ word }) => regrets.has(word)))) return;
  const parts = right.split(edge).map((part) => read(part.trim()));
  const [told, ...others] = parts.filter(
    ({ amounts, counts, times }) => amounts.length + counts.length + times.length > 0,
  );
  const isAlone = told !== undefined && others.length === 0 && (isDenied || parts.length > 1);
  if (!isAlone) return;
  // "ببخشید، بلیت ۱۸۰ هزار تومان بود" names again what it was.
  const spoken = new Set(before?.words.flatMap(({ word }) => [word, `${word}ه`]));
  const places = told.pieces.filter((piece) => isAccount(told, piece));
  const isKnown = (piece: Reading['pieces'][number]) =>
    places.includes(piece) || told.words.slice(piece.from, piece.to).every(({ word }) => spoken.has(word));
  const isSame = told.unknown.every(({ word }) => spoken.has(word)) && told.pieces.every(isKnown);
  const again = [
    ...told.pieces.filter((piece) => !places.includes(piece)),
    ...told.unknown.map((word) => ({ from: told.words.indexOf(word), to: told.words.indexOf(word) + 1 })),
  ];
  return isSame
    ? { ...told, pieces: places, unknown: [], corrected: [...(told.corrected ?? []), ...again] }
    : undefined;
}

const orders = listed('بزن بزنش بنویس بنویسش ثبت ثبتش وارد واردش یادداشت');
/** Around an order or a price they name nothing: "خریدمش آخر، ۳ و ۲۰۰ شد". */
const around = listed('پس الان آخر آخرش نکردم نزدم خریدمش زدم کن نه آره');
const wondering = /[،,]?\s*(?:رو |را )?(?:ثبت کرد(?:م|یم|ه‌?ام)|زد(?:م|یم)|نوشت(?:م|یم)|وارد کردم)\s*[؟?]\s*$/u;

/** "پیتزای دیشب رو زدم؟" and then "پس بزن ۸۹۰": what is to be written down, in one sentence. */
export function writtenNow(
  before: Reading,
  reading: Reading,
): { readonly name: string; readonly said: string } | undefined {
  const { text, words, amounts, counts, unknown, pieces, times } = reading;
  const isFigured = amounts.length + counts.length > 0;
  const isOrder = words.some(({ word }) => orders.has(word));
  const isNamed =
    pieces.some((piece) => !isAccount(reading, piece)) ||
    unknown.some(({ word }) => !orders.has(word) && !around.has(word));
  if (/[؟?]/.test(text) || isNamed || !(isFigured || isOrder)) return;
  // "مسافرکشی دیروز ۸۰۰ تومن شد نقد، ثبت کردم؟"
  const told = before.text.replace(wondering, '');
  if (!isFigured) return told === before.text ? undefined : { name: told, said: told };
  const typed = ({ from, to }: { readonly from: number; readonly to: number }) =>
    before.text.slice(before.words[from]!.from, before.words[to - 1]!.to);
  const things = [
    ...before.pieces.filter((piece) => !isAccount(before, piece)),
    ...before.unknown.map((word) => ({ from: before.words.indexOf(word), to: before.words.indexOf(word) + 1 })),
  ].sort((a, b) => a.from - b.from);
  if (things.length === 0) return;
  const isNow = times.length > 0 || words.some(({ word }) => word === 'الان' || word === 'now');
  const name = [...things, ...(isNow ? [] : before.times.slice(0, 1))].map(typed).join(' ');
  return { name, said: `${name} ${text}` };
}
