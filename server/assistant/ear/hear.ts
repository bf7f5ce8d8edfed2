// From a sentence to the forms that it may have, and to the words that fill the slots of each.
import { toLatinDigits } from '#core/model/format.ts';
import { type Mark, markOf, type SlotName } from '../form.ts';
import { isOfQuestion, saysNothing } from '../referring-words.ts';
import { isCurrency, isMeasure, isPhone, isSum, type Part, sumsIn } from '../slots/money.ts';
import { isThing, withoutVerbs } from '../slots/same-things.ts';
import { isCash, namesNothing } from '../slots/slots.ts';
import { plainWords } from '../slots/time-said.ts';
import { isTime, tellsTime } from '../slots/when.ts';
import { formsOf } from '../words/endings.ts';
import { numberAt } from '../words/numbers.ts';
import { isGivenName, isPerson, isRelative, isTitle } from '../words/people.ts';
import { spelled } from '../words/spelling.ts';
import { goesOnWith, recall } from './index.ts';
import { type Span, withPrices } from './prices.ts';
import { type HeardWord, sentenceFeatures, wordFeatures, wordsIn } from './words.ts';

export interface Heard {
  /** The surest first. */
  readonly forms: readonly { readonly form: string; readonly share: number }[];
  /** It makes sense only with the sentence before. */
  readonly goesOn: boolean;
  readonly marksFor: (form: string) => readonly Mark[];
}

/** A payment is always for something, while a sum may be of all. */
const isForSomething = /^t\.(?:expense|income|refund)$/;
const leastLikely = 0.05;

/** What has to be there is sought again: "سیم‌کارت سوخته بود، عوض کردم ۱۵۰" was for the word that is likeliest it. */
function likeliest(
  slot: SlotName,
  words: readonly HeardWord[],
  shares: readonly Float32Array[],
  marks: readonly string[],
): number | undefined {
  const at = recall().marks.kinds.indexOf(slot);
  // "پونصدشو نقد دادم" was for no "پونصدشو".
  const isFree = (word: number) => !marks[word] && numberAt(words, word) === undefined && !isCash(words[word]!.word);
  const free = [...shares.keys()].filter((word) => isFree(word) && shares[word]![at]! > leastLikely);
  return free.sort((one, other) => shares[other]![at]! - shares[one]![at]!)[0];
}

const ofMoney: ReadonlySet<SlotName> = new Set(['amount', 'most', 'each']);
const ofTime: ReadonlySet<SlotName> = new Set(['when', 'when2', 'due']);
const sign = /^\s?(?:[$€£%٪]|درصد|per\s?cent|بالم[ئا]ة|في الم[ئا]ة)/;

/** "دویستو پنجاه", "ميتين وتمانين" */
const withRest = (text: string, { from, to }: Part): Part => {
  const [more = ''] = (text[to - 1] === 'و' ? /^\s+\p{L}+/u : /^\s+و\p{L}+/u).exec(text.slice(to)) ?? [];
  return { from, to: more !== '' && isSum(text.slice(from, to) + more) ? to + more.length : to };
};

/** A sum is never cut: of "أرزا بخمسة وتسعين ألف" and "۵۰$" all is said, whichever word was marked. */
function withWholeSums(text: string, heard: readonly Span[]): readonly Span[] {
  const sums = sumsIn(text);
  // "از ماه بعد سیزده میلیون": the number is none of the day.
  const endOf = ({ slot, from, to }: Span) =>
    (ofTime.has(slot) && sums.find((sum) => sum.from > from && sum.from < to)?.from) || to;
  const spans = heard.map((span) => ({ ...span, to: endOf(span) }));
  if (!spans.some(({ slot }) => ofMoney.has(slot))) return spans;
  const wholeOf = (span: Span): Part => {
    const sum = sums.find(({ from, to }) => from < span.to && to > span.from) ?? withRest(text, span);
    // "۲۰۰ میلیون ۱۰ ساله": what was marked as something else is none of it.
    const isOther = (said: string) => !isSum(said) && !isCurrency(said);
    const next = spans.find(
      ({ from, to, slot }) => from >= span.to && from < sum.to && !ofMoney.has(slot) && isOther(text.slice(from, to)),
    );
    const to = Math.max(next ? text.slice(0, next.from).trimEnd().length : sum.to, span.to);
    const from = Math.min(sum.from, span.from);
    return {
      from: from > 0 && sign.test(text[from - 1]!) ? from - 1 : from,
      to: to + (sign.exec(text.slice(to))?.[0].length ?? 0),
    };
  };
  const found: Span[] = [];
  for (const span of spans) {
    const last = found.at(-1);
    const { from, to } = ofMoney.has(span.slot) ? wholeOf(span) : span;
    if (last && last.to > from) {
      // What was marked before ends where the sum begins.
      if (last.from < from && ofMoney.has(span.slot)) found[found.length - 1] = { ...last, to: from };
      else if (last.to >= to) continue;
      // "بیستو پنج هزار" is one sum, and "بیستو" no thing.
      else if (isSum(text.slice(last.from, to))) found.pop();
    }
    found.push({ slot: span.slot, from: Math.max(from, found.at(-1)?.to ?? 0), to });
  }
  return found;
}

const mostBeside = 4;
/** "اولیش ۵ بهمن" is the first of several. */
const cut = /^(?:[،,.؟?!]|(?:اولی|دومی|آخری)\p{L}*)$/u;
const hour = /(?:^|\s)(?:ساعت|الساعة|at|تا|to|إلى|الى)\s+$/iu;

const until = /^(?:تا|حتى|حتي|لغاية|until|till|by)$/iu;

/** "In autumn after rent", "آذر بعد از قسط": no Azar to come. */
const afterThat = /^(?:(?:after|before)\s\p{L}|(?:بعد|قبل)\s(?:از\s|ال))/iu;

const plainNumber = /^\d+$/;
const since = /^(?:از|من|منذ|from|since)$/iu;
const hasEnd = /\s(?:تا|حتى|لحد|لين|until|till|to)\s/iu;
const begins = /^(?:سر|اول|ابتدای|شروع|أول|اول|بداية|the (?:start|beginning)|start|beginning)\s/iu;

/** "هفته‌ای که میاد" is next week, and no "a week". */
const clause =
  /(?<!\p{L})(?:هفته|ماه|سال|week|month|year)[\p{L}\u200c]*(?:\sای)?\s(?:که|that|which)(?:['’]s)?\s[\p{L}\u200c]+(?:\s[\p{L}\u200c]+)?/iu;
/** "Per week on average over the last three months", "هفته‌ای چقدر", "كم ندفع بالشهر" tell a time, too, but not "بالشهر الماضي". */
const rate =
  /(?<!\p{L})(?:(?:per|(?<=how (?:much|many|often) )an?) (?:day|week|month|year)|(?:هفته\u200c?ای|روزی|سالی)(?= چ[قن])|(?:ب|في )ال(?:يوم|[أا]سبوع|شهر|سنة)(?!\s(?:ال|هذ|ها[دي](?!\p{L}))))(?!\p{L})/iu;
function withClause(text: string, spans: readonly Span[]): readonly Span[] {
  const isNear = (one: string) => /\b(?:next|past|this)\b/.test(plainWords(one)) && isTime(one);
  const said = clause.exec(text)?.[0] ?? '';
  const time = [said, said.replace(/\s\S+$/u, '')].find(isNear);
  const per = rate.exec(text)?.[0];
  const told = [markOf('when', time), markOf('per', per)].flat().map(({ slot, said: whole }): Span => {
    const from = text.indexOf(whole);
    return { slot, from, to: from + whole.length };
  });
  const isFree = (span: Span) => told.every(({ from, to }) => span.from >= to || span.to <= from);
  return told.length === 0 ? spans : [...spans.filter(isFree), ...told].toSorted((a, b) => a.from - b.from);
}

/** Nor is a time: of "دهم تا بیستم آذر" and "از سر برج تا حالا" all is said. */
function withWholeTimes(text: string, words: readonly Part[], spans: readonly Span[]): readonly Span[] {
  const saidIn = ({ from, to }: Part) => text.slice(from, to);
  // "هفته‌ای که میاد"
  const isEdge = (word: Part) =>
    /^(?:م[یي]\u200c?[اآ](?:د|ید)|ها|every)$/iu.test(saidIn(word)) ||
    (tellsTime(saidIn(word)) && !afterThat.test(text.slice(word.from))) ||
    (/^\d/.test(toLatinDigits(saidIn(word))) && hour.test(text.slice(0, word.from)));
  return spans.map((span) => {
    if (!ofTime.has(span.slot)) return span;
    const free = (beside: readonly Part[]) => {
      const end = beside.findIndex(
        (word) => cut.test(saidIn(word)) || spans.some(({ from, to }) => from < word.to && to > word.from),
      );
      return beside.slice(0, Math.min(mostBeside, end < 0 ? mostBeside : end)).filter(isEdge);
    };
    const behind = free(words.filter(({ from }) => from >= span.to));
    const to = behind.findLast((word) => isTime(text.slice(span.from, word.to)))?.to ?? span.to;
    const before = free(words.filter((word) => word.to <= span.from).reverse());
    const from = before.findLast((word) => isTime(text.slice(word.from, to)))?.from ?? span.from;
    // "حتى نهاية الشهر" is more than that one day.
    const earlier = words.findLast((word) => word.to <= from);
    // "نه ماهه‌ی نخست سال" begins with the number.
    // "از سر برج" is not that day alone.
    const isSince = hasEnd.test(text.slice(from, to)) || begins.test(text.slice(from, to));
    const opens = (word: string) =>
      until.test(word) || plainNumber.test(plainWords(word)) || (since.test(word) && isSince);
    const isBegin = earlier && opens(saidIn(earlier));
    return { ...span, from: isBegin && isTime(text.slice(earlier.from, to)) ? earlier.from : from, to };
  });
}

/** "وقتی جنگ شد" is some time, though nobody knows which. */
const ofEvent = /^(?:وقتی|زمانی که|when|لما|عندما)(?!\p{L})/iu;
/** "یه روز قبل از چک مبل" */
const goesFurther = /(?<!\p{L})(?:از|قبل|بعد|before|after|until|تا)$/iu;
/** "این سه ماه هفته‌ای" */
const ofEach = /^(?:هفته\u200c?ای|(?:روز|ماه|سال)ی)$/u;
/** "پاییز هفته‌ای" is no week of autumn. */
const isOneTime = (said: string) => isTime(said) && !ofEach.test(said.split(' ').at(-1)!);
/** Of "آذر امیر" only Azar is a time, and of "أين جاء" nothing. */
const asTimes = (text: string, words: readonly Part[], spans: readonly Span[]): readonly Span[] =>
  spans.flatMap((span): readonly Span[] => {
    const own = words.filter(({ from, to }) => from >= span.from && to <= span.to);
    const typed = text.slice(span.from, span.to);
    // "خرید ماهانه‌ی دیشب" is called so, and was last night.
    const [before, [first, next]] = [words.findLast(({ to }) => to <= span.from), own];
    if (ofTime.has(span.slot) && before && next && isThing(text.slice(before.from, first!.to)))
      return [
        { slot: 'what', from: before.from, to: first!.to },
        { ...span, from: next.from },
      ];
    if (!ofTime.has(span.slot) || isOneTime(typed)) return [span];
    if (own.length < 2) return saysNothing(typed) ? [] : [span];
    const runs = own.flatMap((first, at) => own.slice(at).map((last) => ({ from: first.from, to: last.to })));
    const times = runs.filter(({ from, to }) => isOneTime(text.slice(from, to)));
    const [longest] = times.toSorted((one, other) => other.to - other.from - (one.to - one.from));
    // Of "دیشب بعد از شام" nothing is passed over.
    const isOther = ({ from, to }: Part) => !longest || from < longest.from || to > longest.to;
    const isOfTime = (said: string) => !ofEach.test(said) && (tellsTime(said) || until.test(said));
    const isWhole =
      ofEvent.test(text.slice(span.from)) ||
      (longest && goesFurther.test(text.slice(longest.from, longest.to))) ||
      own.some((word) => isOther(word) && isOfTime(text.slice(word.from, word.to)));
    // "نیسان امسال چقدر خرج داشت"
    const [thing = ''] = (longest && /^\p{L}{4,}(?=\s$)/u.exec(text.slice(span.from, longest.from))) || [];
    const isNamed = thing !== '' && !isOfQuestion(thing) && !isPerson(thing);
    return isWhole
      ? [span]
      : [
          ...(isNamed ? [{ slot: 'what' as const, from: span.from, to: span.from + thing.length }] : []),
          ...(longest ? [{ ...span, ...longest }] : []),
        ];
  });

const above =
  /(?<!\p{L})(?:بالای|بالاتر از|بیشتر از|بیش از|حداقل|over|above|more than|at least|upwards of|فوق|[أا]ك[ثت]ر من|[أا]على من)\s+$/iu;
const below = /(?<!\p{L})(?:زیر|کمتر از|حداکثر|under|below|less than|up to|تحت|[أا]قل من)\s+$/iu;
/** "زیر صد هزار تومن": the most that is meant. @param before what stands before the sum */
export const limitBehind = (before: string): 'least' | 'most' | undefined =>
  above.test(before) ? 'least' : below.test(before) ? 'most' : undefined;
/** "بین ۱ تا ۲ میلیون", "بين مليون ومليونين" */
const range =
  /(?<!\p{L})(?:بین|بين|between)\s+(\S+(?:\s\p{L}+)?)\s+(?:تا\s|and\s|to\s|و\s?|إلى\s|ل)(\S+(?:\s\p{L}+)?)/iu;
function asLimits(text: string, spans: readonly Span[]): readonly Span[] {
  const [whole = '', least = '', most = ''] = range.exec(text) ?? [];
  const sum = sumsIn(most)[0];
  if (sum?.from === 0 && isSum(least)) {
    const from = text.indexOf(whole) + whole.indexOf(least);
    const to = text.indexOf(whole) + whole.length - most.length;
    const end = to + sum.to;
    const limits: readonly Span[] = [
      { slot: 'least', from, to: from + least.length },
      { slot: 'most', from: to, to: end },
    ];
    const others = spans.flatMap((span) =>
      span.to <= from || span.from >= end ? span : span.to > end ? { ...span, from: end + 1 } : [],
    );
    return [...others, ...limits].toSorted((one, other) => one.from - other.from);
  }
  return spans.map((span) =>
    span.slot === 'amount' || span.slot === 'each'
      ? { ...span, slot: limitBehind(text.slice(0, span.from)) ?? span.slot }
      : span,
  );
}

const besides = /^(.+?)\s+(?:و\s*|and\s+|or\s+|یا\s+|با\s+|مع\s+)(.+)$/u;
const between = /^(?:بين|بین|between)\s+/iu;
/** "الخريف والصيف": beside each other these are two times, and no longer one. */
const asTwo = (text: string, spans: readonly Span[]): readonly Span[] =>
  spans.flatMap((span): readonly Span[] => {
    // Of two that are held against each other the first is no second one.
    const isSecond = ({ slot }: Span) => slot === 'when2';
    if (spans.filter(isSecond).length > 1 && spans.find(isSecond) === span) return [{ ...span, slot: 'when' }];
    const isOnly = span.slot === 'when' && !spans.some(({ slot }) => slot === 'when2');
    const said = text.slice(span.from, span.to);
    const from = span.from + (between.exec(said)?.[0].length ?? 0);
    const [whole, first = '', second = ''] = (isOnly && besides.exec(text.slice(from, span.to))) || [];
    if (whole === undefined || !isTime(first) || !isTime(second)) return [span];
    return [
      { ...span, from, to: from + first.length },
      { slot: 'when2', from: span.to - second.length, to: span.to },
    ];
  });

const andPart = /^\s+و\s?(?:ربع|نصف|نص|نیم)(?!\p{L})/u;
/** "غرامين وربع ذهب": the quarter is counted, too. */
const withWholeCounts = (text: string, spans: readonly Span[]): readonly Span[] => {
  const restOf = ({ slot, to }: Span) => (slot === 'count' && andPart.exec(text.slice(to))?.[0].length) || 0;
  return spans.map((span, at) => {
    const last = spans[at - 1];
    return { ...span, from: Math.max(span.from, last ? last.to + restOf(last) : 0), to: span.to + restOf(span) };
  });
};

const isOfGoods = /^(?:price\.|t\.(?:bought|sold)$)/;
const weighed = /^((?:(?:an?|one|یک|یه)\s+)?(?:ال)?(\p{L}+))\s+(?:of\s+)?(?=\p{L})/iu;
/** "غرام الذهب", "a gram of gold": how much of it, and no name. */
const withWeights = (text: string, form: string, spans: readonly Span[]): readonly Span[] =>
  spans.flatMap((span) => {
    // "كم غرام عدنا؟" asks in which measure.
    if (form.startsWith('asset.') && span.slot === 'what' && isMeasure(text.slice(span.from, span.to))) return [];
    const isFree = span.slot === 'what' && isOfGoods.test(form) && !spans.some(({ slot }) => slot === 'count');
    const [whole = '', count = '', measure = ''] = (isFree && weighed.exec(text.slice(span.from, span.to))) || [];
    if (!isMeasure(measure)) return [span];
    const from = span.from + whole.length;
    return [
      { ...span, slot: 'count', to: span.from + count.length },
      { ...span, from },
    ];
  });

const ofNames: ReadonlySet<SlotName> = new Set(['what', 'what2', 'without', 'who', 'who2', 'account', 'to']);
/** "for the" and "yearly", as a word of its own or at the beginning of one. */
const lead = /^(?:و?على|ع|عن|عند|حق(?=\sال)|مال|برای|بابت|واسه|for|the|yearly|annual)\s+(?:the\s+)?/iu;
const attached = /^و?(?:(?:عال|فال|بال|لل)(?=\p{L}{2})|(?:ل|ب)(?=\p{L}{3}))/u;

/** "الطوموبيل حيت كتاكل …" is the car alone. */
const reason = /\s(?:چون|زیرا|because|cos|حيت|حيث|ل[أا]ن\p{L}*)(?:\s.*)?$/iu;
/** "به کارت رحمت زد" names no card of that name. */
const paidIn = /(?<=\S)\s(?:زد|ریخت|داد|رفت|بود|نشست|اومد|آمد|کرد|شد)(?:م|یم|ن|ه)?$/u;
/** "سمیراست" is "سمیرا". */
const nameAlone = (slot: SlotName, said: string): string =>
  (slot.startsWith('who') && /(?:ست|ه)$/u.test(said) && formsOf(spelled(said)).find(isGivenName)) ||
  (ofNames.has(slot) ? said.replace(reason, '').replace(slot === 'account' ? paidIn : '', '') : said);

/** "لمعلمة الرياضيات" is paid to "معلمة الرياضيات", while "لعبة" is a toy. */
function withoutLead(slot: SlotName, said: string): string {
  if (!ofNames.has(slot)) return said;
  // "صرف أمير على البنزين": written like this it is no Ali.
  if (slot.startsWith('who') && /(?:^|\s)على$/u.test(said)) return said.replace(/\s?على$/u, '');
  const name = said.replace(lead, '');
  const [{ word = '' } = {}] = wordsIn(name);
  const isArabic = /^و?(?:عال|بال|لل)|^ل\S*ة/u.test(name) || !recall().words.has(word);
  // "ليرة" is a coin.
  if (isThing(name.split(' ')[0]!)) return name;
  // "وبطاقة أمير" is his card, and no "طاقة".
  const all = [name.replace(/^و(?=\p{L}{4})/u, ''), name.replace(attached, '')];
  const bare = all.find((one) => one !== name && recall().words.has(wordsIn(one)[0]?.word ?? ''));
  // "للمي" is for the water, and no "می" of a Persian verb.
  return (isArabic && bare?.replace(/^\p{L}{2}$/u, 'ال$&')) || name;
}

const allBut =
  "(?<=^|[،,.]\\s)(?:not|مو|مش|موش)(?= the| our| my| ال)|i do(?: not|n['’]?t) mean|بعد(?: از)? (?:پول|خرج|هزینه|فلوس|حق)(?! ک)|after (?:the )?(?:money for|cost of|paying for)|بدون(?: (?:(?:احتساب|حساب)(?: کردن)?|در نظر گرفتن))?|بی(?!\\s?حساب)|منهای|(?:به |ب)?غیر(?: از)?|به.?جز|جز|سوای|به استثنای|without|(?:don['’]?t|do not) count|ignoring|(?:ما|لا|بلا ما) [نت]?حس[اي]?ب(?:نا|ت|ي)?|except(?: for)?|excluding|not (?:counting|including)|leaving out|minus|apart from|aside from|other than|besides|من دون|دون|ما عدا|عدا|باستثناء|بلا|سوى|غير(?!\\sك[نتي]\\p{L}{3})";
/** "بدون اینکه به پس‌انداز دست بزنم", "without touching our savings" */
const touching =
  '(?:any\\s+|(?:این ?که|آن ?که)\\s+(?:(?:به|از|تو|توی)\\s+)?|(?:دست زدن|برداشتن|استفاده)\\s+(?:به|از)\\s+|(?:touching|using|counting|dipping into)\\s+|ما\\s+[\\p{L}\\p{M}]+\\s+(?:من\\s+)?)?';
const leftOut = new RegExp(
  `(?<!\\p{L})(?:${allBut})\\s+${touching}[«“"]?(?:همین\\s)?(?!از\\s)((?:(?:the|our|my|his|her) )?(?:پس انداز|[\\p{L}\\u200c]+)(?:['’]s \\p{L}+)?(?: و (?!چ)[\\p{L}\\u200c]+| and (?!how|what|where)(?:(?:the|our|my) )?[\\p{L}]+| وال[\\p{L}]+)*)`,
  'iu',
);
/** "Salaries aside" */
const aside =
  /(?<!\p{L})(?!(?:put|set|lay|laid)(?:ting)?\s|(?:هم|پول|ماهی|باید|\p{L}*(?:تونست|توانست|تون|خواست|خوا)\p{L}*)\s)((?:\p{L}+ (?:و|and) )?[\p{L}\u200c]+)(?: aside| (?:(?:is |are )?(?:not|n['’]t) (?:included|counted)|excluded)| out(?<=leav(?:e|ing) .{3,20} out)| (?:does not|doesn['’]?t|don['’]?t) count| (?:(?:رو|را) )?(?:نمی\u200c? ?گ(?:م|ویم)|(?:حساب|در نظر) ?(?:نیست?|نباشه|نشه|نکن\p{L}*|نگیر\p{L}*)|نشم\p{L}*|ب?ذار\p{L}* کنار|کنار ب?ذار\p{L}*|(?<!ذا\p{L}+ )کنار(?=[،,]|$)))(?!\p{L})/iu;
/** "باید کنار بذاریم" puts money aside, and leaves nothing out. */
const leftOutIn = (text: string): RegExpExecArray | null => {
  const found = leftOut.exec(text) ?? aside.exec(text);
  const isNothing =
    isSum(found?.[1] ?? '') || (found?.[0].startsWith(found[1]!) && isOfQuestion(found[1]!) && !isThing(found[1]!));
  return isNothing ? null : found;
};
/** "سهم سفر" */
const ofPart = /^(?:سهم|حص[ةه]|share)$/iu;
const wordBefore = /(?<!\p{L})(\p{L}+)\s+$/u;
const ofMine = [/(?<!\p{L})my\s+$/iu, /^\s(?:خودم|من)(?!\p{L})/u] as const;

/** Nor is a name cut: "جارتي أم علي" is more than "أم علي", and "my card" than "card". */
const withWholeNames = (text: string, spans: readonly Span[]): readonly Span[] =>
  spans.map((span) => {
    const [before, behind] = [text.slice(0, span.from), text.slice(span.to)];
    if (span.slot === 'account') {
      const [mine = '', own = ''] = [ofMine[0].exec(before)?.[0], ofMine[1].exec(behind)?.[0]];
      return { ...span, from: span.from - mine.length, to: span.to + own.length };
    }
    // "دكتورة هستي ستمية ألف"
    const [, whose = ''] = /^(\s\p{L}{3,})\s/u.exec(behind) ?? [];
    const isTheirs =
      isGivenName(spelled(whose.trim())) &&
      spans.some(({ slot, from }) => ofMoney.has(slot) && from === span.to + whose.length + 1);
    // "A t-shirt"
    const more = isTheirs && span.slot === 'what' ? whose : (/^-\p{L}+/u.exec(behind)?.[0] ?? '');
    const to = span.to + (ofNames.has(span.slot) ? more.length : 0);
    const [whole = '', word = ''] = wordBefore.exec(before) ?? [];
    const from = span.from - whole.length;
    const isFree = !spans.some((one) => one.to > from && one.from < span.from);
    const [first = ''] = text.slice(span.from, span.to).split(' ').map(spelled);
    const isCalled = span.slot === 'who' && (isGivenName(first) || isTitle(first));
    // "آقای کریمی"
    const isWhole = (span.slot === 'who' && isTitle(word)) || (isCalled && isRelative(spelled(word.toLowerCase())));
    return isFree && isWhole ? { ...span, from, to } : { ...span, to };
  });

/** The thing in "بدون ملک" and "not the rent, the rest", where nothing else is said. */
export const onlyLeftOut = (text: string): string | undefined => {
  const found = leftOutIn(text);
  const rest = text.replace(found?.[0] ?? '', '').match(/[\p{L}\u200c]+/gu) ?? [];
  return rest.every(isOfQuestion) ? found?.[1]?.replace(lead, '') : undefined;
};

export const leavesOut = (text: string): boolean => leftOutIn(text) !== null;

const inList = /^(?:[،,]\s*(?:(?:و|and)\s+)?|\s(?:و|and)\s)((?:(?:کارت|حساب)\s)?[\p{L}\u200c]+)/iu;

/** "بدون دلار": all but the dollars, also where the ear passed over them. */
function asLeftOut(text: string, spans: readonly Span[]): readonly Span[] {
  const found = leftOutIn(text);
  if (!found) return spans;
  const isAside = !found[0].endsWith(found[1]!);
  const at = found.index + found[0].lastIndexOf(found[1]!);
  let end = at + found[1]!.length;
  // "کلاس زبان رو حساب نکن", "ناهار امیر رو حساب نکن"
  const [before = '', of = ''] = (isAside && wordBefore.exec(text.slice(0, at))) || [];
  const isWhole = isThing(`${of} ${found[1]}`) || (isThing(of) && isGivenName(spelled(found[1]!)));
  const from = isWhole ? at - before.length : at;
  // "غیر از چک مدرسه" is without that one alone.
  const [behind = '', name = ''] =
    ((namesNothing(found[1]!) || ofPart.test(found[1]!)) && /^\s([\p{L}\u200c]+)/u.exec(text.slice(end))) || [];
  if (name !== '' && !isOfQuestion(name) && (isThing(name) || !isTime(name))) end += behind.length;
  // "بدون اجاره، رستوران و بنزین"
  const isNamed = (said: string) => isThing(said) || said.includes(' ');
  for (let more = inList.exec(text.slice(end)); more && isNamed(more[1]!); more = inList.exec(text.slice(end)))
    end += more[0].length;
  const all = spans.filter((span) => ofNames.has(span.slot) && span.from < end && span.to > from);
  // "Leaving the car out"
  const to = isAside ? end : Math.max(end, ...all.map((span) => span.to));
  // "بعد پول بنزین آذر" is in Azar.
  const cutOf = (span: Span) =>
    ofTime.has(span.slot) && span.from < from && span.to > to ? { ...span, from: to + 1 } : span;
  const others = spans.filter((span) => !all.includes(span)).map(cutOf);
  return [...others, { slot: 'without', from, to }];
}

/** "Her income in 1404": nothing costs that. */
const aYear = /^(?:in |از |سال |في )?(?:13[89]\d|14(?!00)[01]\d)$/iu;

const bought = /^و?(?:ا?شتر|شر|جب|دفع|[أا]?خ[ذد])ي?(?:ت|نا)(?:ل?(?:ه|ها|هم|ك|ي|نا))?$/u;

/** There a sum is what single ones cost: "can we pay more than 5 million?" has no limit. */
export const hasLimits = /^(?:spent|earned|thing|moved|owed|owing|due|cheques)\./;

function marksIn(text: string, words: readonly HeardWord[], form: string, goesOn: boolean): readonly Mark[] {
  const { marks: ear } = recall();
  const ofWords: string[] = [];
  const shares = [...words.keys()].map((at) => {
    const heard = ear.hear(wordFeatures({ words, at, form, marks: ofWords }));
    ofWords.push(ear.kinds[heard.indexOf(Math.max(...heard))]!);
    return heard;
  });
  // "إجاني مليونين كاش من طالبة" was for no cash.
  const isPurse = (at: number) => ofWords[at] === 'what' && isForSomething.test(form) && isCash(words[at]!.word);
  for (const at of words.keys()) if (isPurse(at)) ofWords[at] = 'account';
  // "Plus 400k for the filter"
  const isNew = (!goesOn || ofWords.includes('amount')) && isForSomething.test(form);
  const isMissing = isNew && !ofWords.some((mark) => mark === 'what' || mark === 'who');
  const found = isMissing ? likeliest('what', words, shares, ofWords) : undefined;
  if (found !== undefined) ofWords[found] = 'what';
  const spans: { slot: SlotName; from: number; to: number }[] = [];
  for (const [at, { from, to }] of words.entries()) {
    const mark = ofWords[at]!;
    const last = spans.at(-1);
    const isSame = last?.slot === mark && last.to === words[at - 1]?.to;
    if (last && (isSame || (mark.startsWith('+') && ofWords[at - 1]))) last.to = to;
    else if (mark) spans.push({ slot: mark.replace('+', '') as SlotName, from, to });
  }
  const asMeant = (span: Span): Span => {
    const said = toLatinDigits(text.slice(span.from, span.to));
    if (span.slot === 'amount' && aYear.test(said)) return { ...span, slot: 'when' };
    // "What did we spend on Christmas Eve?"
    const [day = ''] = /^(?:\S+\s){1,3}?(?:eve|day)(?!\p{L})/iu.exec(text.slice(span.from)) ?? [];
    if (span.slot === 'what' && isTime(day)) return { slot: 'when', from: span.from, to: span.from + day.length };
    // "لا خليهم اتناشر" names no account, and "one point four" no point.
    const isPart = sumsIn(text).some(({ from, to }) => from <= span.from && to >= span.to) && !isCurrency(said);
    const isNumber = /^\D+$/.test(said) && (isPart || (span.slot !== 'what' && isSum(said)));
    return isNumber && ofNames.has(span.slot) && form.startsWith('t.') ? { ...span, slot: 'amount' } : span;
  };
  const counted = withWholeCounts(text, withWeights(text, form, spans.map(asMeant)));
  const whole = asTimes(text, words, withWholeTimes(text, words, withClause(text, withWholeSums(text, counted))));
  const apart = form.endsWith('.compare') ? asTwo(text, whole) : whole;
  const told = withPrices(text, words, form, apart);
  const limited = withWholeNames(text, hasLimits.test(form) ? asLimits(text, told) : told);
  const nameOf = (slot: SlotName, said: string) => nameAlone(slot, withoutLead(slot, said));
  const tidy = /^و(?:\s+|(?=لل|أ|هال))|[«»"]/gu;
  // "لا، كانوا ٢٨٠" and "اشتريتله واحد" name nothing that was bought, and "هر بار" is no time.
  const isNothing = ({ slot, said }: Mark) =>
    (text.includes(said) && !withoutVerbs(text).includes(said)) ||
    (slot === 'when' && /^since D0$|\bevery turn\b/.test(plainWords(said))) ||
    // "His number is 0912 …", after what was lent: it was for no number.
    isPhone(ofMoney.has(slot) ? said : goesOn && slot === 'what' ? text : '') ||
    (slot === 'what' &&
      (form.startsWith('t.')
        ? saysNothing(said) || bought.test(said) || (/^\D+$/.test(said) && isSum(said))
        : plainWords(said) === ''));
  return (/^[td]\./.test(form) ? limited : asLeftOut(text, limited))
    .map(({ slot, from, to }) => ({ slot, said: nameOf(slot, text.slice(from, to).replace(tidy, '').trim()) }))
    .filter((mark) => mark.said !== '' && !isNothing(mark));
}

/** Less than half: who is taken to go on and does not has mostly named what is meant. */
const likelyEnough = 0.4;

const whatFor = /^(?:بیشتر )?(?:برای?|واسه|بابت|پول)(?: |$)/;
/** "ماهی واسه باشگاه بیشتر میدم یا تراپی": before what is paid for it is a month, and no fish. */
const withMonths = (typed: HeardWord, at: number, words: readonly HeardWord[]): HeardWord => {
  const [next = '', last = ''] = words.slice(at + 1).map(({ word }) => word);
  const isMonth = typed.word === 'ماهی' && (whatFor.test(`${next} ${last}`) || isThing(next));
  return isMonth ? { ...typed, word: 'ماهانه' } : typed;
};

/** @param before the form of the sentence before, while it is still spoken of */
export function hear(text: string, before?: string): Heard {
  const typed = wordsIn(text).map(withMonths);
  const goesOn = before !== undefined && typed.length > 0 && goesOnWith(text, before) > likelyEnough;
  // "وبصل بثلاثين": Arabic joins the "and" to what nobody heard before, too.
  const isJoined = before?.startsWith('t.') && /^و(?!احد)\p{L}{3}/u.test(text) && !/[یک]/.test(text);
  const [first, bare] = isJoined ? [typed[0]!.word, typed[0]!.word.slice(1)] : [];
  const isThat = bare && (!recall().words.has(first!) || recall().words.has(bare));
  const words = isThat ? typed.with(0, { ...typed[0]!, word: bare, from: 1 }) : typed;
  const { form: ear } = recall();
  const shares = ear.hear(sentenceFeatures(words, goesOn ? before : undefined));
  const forms = ear.kinds.map((form, at) => ({ form, share: shares[at]! })).sort((a, b) => b.share - a.share);
  return { forms, goesOn, marksFor: (form) => marksIn(text, words, form, goesOn) };
}

/** Words that nobody said before, as they were typed. */
export const strangeWords = (text: string): readonly string[] =>
  wordsIn(text).flatMap(({ word, from, to }) => (recall().words.has(word) ? [] : text.slice(from, to)));

/** Which pages of the help answer such a question, the likeliest first. */
export function pagesFor(text: string): readonly { readonly page: string; readonly share: number }[] {
  const { page: ear } = recall();
  const shares = ear.hear(sentenceFeatures(wordsIn(text), undefined));
  return ear.kinds.map((page, at) => ({ page, share: shares[at]! })).sort((a, b) => b.share - a.share);
}
