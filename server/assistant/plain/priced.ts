// "دکتر ۶۵۰ شد داروهاشم ۳۸۰": where the marked words stand, and so which price belongs to which thing.
import type { Meant } from './ways.ts';

export interface Placed {
  readonly said: string;
  readonly from: number;
  readonly to: number;
}

/** A mark that stands twice holds the words of both places. What was said in the sentence before stands nowhere. */
export function placesOf({ text }: Pick<Meant, 'text'>, mark = ''): readonly Placed[] {
  const words = mark.split(' ').filter(Boolean);
  const found: Placed[] = [];
  for (let first = 0, after = 0; first < words.length; ) {
    const ends = words.map((_, at) => at + 1).filter((end) => end > first);
    const [longest] = ends
      .toReversed()
      .map((end) => ({ end, said: words.slice(first, end).join(' ') }))
      .map(({ end, said }) => ({ end, said, from: text.indexOf(said, after) }))
      .filter(({ from }) => from >= 0);
    // "نون ۶۰، بسته نت ۱۶۵": two things that stand apart are marked as "نون و بسته نت".
    if (words[first] === 'و' && (longest?.end ?? first) <= first + 1) {
      first++;
      continue;
    }
    if (!longest) return [];
    const { said, from, end } = longest;
    found.push({ said, from, to: from + said.length });
    [first, after] = [end, from + said.length];
  }
  return found;
}

const taken = /^(?:و|\s(?:رو|را))?\s(?:بردم|بردیم|برده بودم|گذاشتم|گذاشتیم)\s$/u;
const inside = /(?:^|\s)(?:از|در|تو|توی)\s$/u;
const shop =
  /^(?:سوپر(?:ی|مارکت|[\s\u200c]مارکت)?|مغازه|فروشگاه|بازار|داروخانه|داروخونه|بقالی|نانوایی|نونوایی|قصابی|\p{L}+[\s\u200c]?فروشی)$/u;
const purpose = /(?:^|\s)(?:برای|برا|واسه|بابت)$/u;

/** "گوشت و مرغ"; "برای تلفن همراهم شارژ خریدم" is "شارژ برای تلفن همراهم". */
function together({ text }: Meant, things: readonly Placed[]): string {
  const isPurpose = ({ from }: Placed) => things.length > 1 && purpose.test(text.slice(0, from).trimEnd());
  // "ماشین رو بردم کارواش" was paid for washing it.
  const isTaken = ({ to }: Placed, at: number) => taken.test(text.slice(to, things[at + 1]?.from ?? to));
  // "در سوپرمارکت سر کوچه شیر و ماست خریدم" names what was bought there.
  const isShop = ({ said, from }: Placed) => inside.test(text.slice(0, from)) && shop.test(said);
  const paid = things.filter((thing, at) => !isTaken(thing, at) && !(isShop(thing) && !things.every(isShop)));
  const [purposes, own] = [paid.filter(isPurpose), paid.filter((thing) => !isPurpose(thing))];
  const nameOf = ({ said, to }: Placed) => {
    const isOwned = /^\s\p{L}/u.test(text.slice(to));
    return (
      said
        .replace(/^و\s/u, '')
        .replace(/(?:\s(?:ش|م|شو|شون|مون|ی)|\u200cی)$/u, '')
        // "پیتزای دیشب", but "اسپاتیفای ۴۲۰"
        .replace(isOwned ? /(?<=\p{L}{2}[او])ی$/u : /(?!)/, '')
        .replace(/\s*[،,]\s*/gu, ' و ')
    );
  };
  // "مزد این هفته ی شاگرد"
  const linkTo = ({ from }: Placed) => (/\sی\s*$/u.test(text.slice(0, from)) ? ' ' : ' و ');
  const joined = (all: readonly Placed[]) =>
    all.reduce((before, thing) => (before ? before + linkTo(thing) : '') + nameOf(thing), '');
  // "بردمش دکتر، ویزیت ۴۵۰"
  const called = joined(own).replace(/^(دکتر|دندان\S*|دندون\S*|درمانگاه|درمونگاه) و (ویزیت|معاینه)\S*$/u, '$2 $1');
  return [called, joined(purposes)].filter(Boolean).join(' برای ');
}

export interface Priced {
  readonly thing: string;
  readonly amount: string;
}

/** "یک و خورده ای" is a million, and nobody writes down the rest. */
export function amountSaid(amount: string): string {
  const typed = amount
    .replace(/(?<!\p{L})تمن(?=ی?(?!\p{L}))/u, 'تومن')
    .replace(/(?<!\p{L})میل(?:ش|شو)?(?!\p{L})/u, 'میلیون');
  const round = typed.replace(/\s*و\s*خو?رده\s?\u200c?ای/u, '');
  if (/^[1-9۱-۹]$/u.test(round)) return `${round} میلیون`;
  return round !== typed && /^(?:یک|یه|دو|سه|چهار|پنج|\p{N})$/u.test(round) ? `${round} میلیون` : round;
}

/** Each amount with what it was paid for: what stands before it, or behind, where that is how the sentence ends. */
export function pricedIn(meant: Meant): readonly Priced[] {
  const { what, what2, amount = '' } = meant.marks;
  // "پونصدشو نقد دادم" is a part of it.
  const told = placesOf(meant, amount);
  const whole = told.filter(({ said }) => !/شو$/u.test(said));
  const amounts = whole.length > 0 ? whole : told;
  const things = [what, what2].flatMap((mark) => placesOf(meant, mark)).toSorted((a, b) => a.from - b.from);
  const all = together(meant, things) || [what, what2].filter(Boolean).join(' و ');
  if (amounts.length < 2) return amount ? [{ thing: all, amount: amountSaid(amounts[0]?.said ?? amount) }] : [];
  const isPriceFirst = things.some(({ from }) => from > amounts.at(-1)!.from);
  const bounds = [Number.NEGATIVE_INFINITY, ...amounts.map(({ from }) => from), Number.POSITIVE_INFINITY];
  const own = amounts.map((_, at) => {
    const [from, to] = isPriceFirst ? [bounds[at + 1]!, bounds[at + 2]!] : [bounds[at]!, bounds[at + 1]!];
    return together(
      meant,
      things.filter((thing) => thing.from > from && thing.from < to),
    );
  });
  // "تاکسی رفت ۹۵ برگشت ۱۱۰"
  return amounts.map(({ said }, at) => ({
    thing: own[at] || own.slice(0, at).findLast(Boolean) || things[0]?.said || all,
    amount: amountSaid(said),
  }));
}
