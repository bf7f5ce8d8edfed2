// What was meant is said again in plain words, which the rest of the assistant understands without fail.

/** The words of a sentence that say what, who, when …, as they were typed. */
export type Marks = Readonly<
  Partial<
    Record<
      | 'what'
      | 'what2'
      | 'without'
      | 'who'
      | 'who2'
      | 'account'
      | 'to'
      | 'amount'
      | 'each'
      | 'count'
      | 'when'
      | 'when2'
      | 'due'
      | 'per',
      string
    >
  >
>;

/** A sentence as it was meant: one of the forms, and what it speaks of. */
export interface Meant {
  readonly form: string;
  readonly marks: Marks;
  readonly text: string;
  /** It corrects what was told before. */
  readonly isMended?: boolean;
}

/** One plain sentence, or how it is found. */
export type Way = string | ((meant: Meant) => string | undefined);

/** What was said of these, one after another. */
export const joined = (...parts: readonly (string | false | undefined)[]): string => parts.filter(Boolean).join(' ');

const marksIn = (part: string): readonly string[] => [...part.matchAll(/\{(\w+)\}/g)].map(([, name = '']) => name);

/**
 * "{what}" has to be there, "{when?}" may, "{when:این ماه}" is this month if nothing was said, and what stands in brackets is only
 * said if all in it was.
 */
export function filled(way: string, marks: Readonly<Record<string, string | undefined>>): string | undefined {
  const open = way.replace(/\(([^()]*)\)/g, (_, part: string) =>
    marksIn(part).every((name) => marks[name]) ? part : '',
  );
  if (!marksIn(open).every((name) => marks[name])) return;
  return open
    .replace(/\{(\w+)(?:\?|:([^}]*))?\}/g, (_, name: string, otherwise = '') => marks[name] ?? otherwise)
    .replace(/\s+(?=[\s؟،.])/g, '')
    .trim();
}

const usedBy = (way: string, marks: Readonly<Record<string, string | undefined>>): number =>
  [...way.matchAll(/\{(\w+)/g)].filter(([, name = '']) => marks[name]).length;

/** Lines like "spent.sum | one way | another way". */
export const waysIn = (table: string): ReadonlyMap<string, readonly string[]> =>
  new Map(
    table
      .trim()
      .split('\n')
      .map((line) => {
        const [form = '', ...ways] = line.split('|').map((part) => part.trim());
        return [form, ways] as const;
      }),
  );

/** "بیستمه", "پنشمبه", "جمعه‌ها"; "نیمه" is a half. */
const timeIn = (said: string | undefined): string | undefined =>
  said
    ?.replace(/[\u064B-\u0652]/gu, '')
    .replace(/(?<=\p{L}{2}م)(?<!(?<!\p{L})نیم)ه(?!\p{L})/gu, '')
    .replace(/(?<!\p{L})پن\S{0,2}ش[نم]به/gu, 'پنجشنبه')
    .replace(/(?<=\s)(فروردین|اردیبهشت|خرداد|تیر|مرداد|شهریور|مهر|آبان|آذر|دی|بهمن|اسفند)ه(?!\p{L})/gu, '$1')
    .replace('تا شب عید', 'تا عید')
    .replace(/((?:\S*شنبه|جمعه))[\s\u200c]?ها(?!\p{L})/gu, 'هر $1');

/** "صدتومن", "سه و نهصده" */
const sumIn = (said: string | undefined): string | undefined =>
  said
    ?.replace(/(?<=\p{L}{2})(?=(?:تومن|تومان|میلیون|هزار)(?!\p{L}))/gu, ' ')
    .replace(/(?<=صد|هزار|میلیون|تومن|[\d۰-۹])ه(?!\p{L})/gu, '');

/** The sentence has to hold its marks as they are now: "۳۵۰ هزارتومن". */
const withSum = (text: string, amount = ''): string =>
  amount.split(' ').reduce((all, word) => (/\p{L}/u.test(word) ? all.replace(word, sumIn(word)!) : all), text);

/** "تا [بیستم]" is until then, and not on that day. */
function inFull({ marks, text, form }: Meant): Meant {
  const { when, when2, due, amount } = marks;
  const until = when && text.includes(`تا ${when}`) ? `تا ${when}` : when;
  return {
    form,
    text: withSum(text, amount),
    marks: { ...marks, when: timeIn(until), when2: timeIn(when2), due: timeIn(due), amount: sumIn(amount) },
  };
}

/** The way that says most of what was said, the first of equals. */
export function saidBy(ways: readonly Way[], said: Meant): string | undefined {
  const meant = inFull(said);
  const { marks } = meant;
  let best: string | undefined;
  let most = -1;
  for (const way of ways) {
    const plain = typeof way === 'string' ? filled(way, marks) : way(meant);
    const used = typeof way === 'string' ? usedBy(way, marks) : Number.POSITIVE_INFINITY;
    if (plain === undefined || used <= most) continue;
    [best, most] = [plain, used];
  }
  return best;
}
