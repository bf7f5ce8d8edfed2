// "فردا ساعت ۵ یادم بنداز زنگ بزنم", "سه روز قبل از بیمه خبرم کن": what is to be remembered, in the words of the person, and when.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateLong, timeOfDay, type When } from '#core/model/jalali.ts';
import { allDues, nameOfDue } from '../books/dues.ts';
import type { Answer, Asked, Facts, Mark, Tell } from '../form.ts';
import { periodAround, periodBeside } from '../slots/calendar.ts';
import { plainWords } from '../slots/time-said.ts';
import type { Told } from '../slots/when.ts';
import { isCalled } from '../telling.ts';
import { field, onlyOnce, prepared } from './card.ts';
import { isOnlySmall } from './small-words.ts';

const minute = 60_000;
const usualHour = 9 * 60;
const halfDay = 12 * 60;

/** What only calls the assistant, and how politely. */
const calls = [
  'لطف(?:اً|ًا|ا| کنید| کن)|خواهشمندم|خواهش می[\\s\\u200c]?کنم|توروخدا+|please|من فضلك',
  '(?:به (?:من|بنده) |بهم |برام |برایم )?(?:یه |یک )?(?:یاد[\\s\\u200c]?آوری?|یاداوری?|هشدار)(?: (?:کن|بده|بذار|بزار|بگذار|بساز|بفرمای|نمای|ثبت کن|تنظیم کن)(?:ید|ین)?)?',
  '(?:به )?یاد(?:م|ت|مون|تون| من| ما)? (?:بنداز|بیار|بیاور|آور|باش|باشد|بمون|بده|نر)(?:ید|ین|ی|یا|ش|ه)?',
  'فراموش(?:م)? ن(?:کنم|کنی|کن|شه|شود)|(?:نذار|نزار|نگذار) یادم بره',
  '(?:خبرم|صدام) (?:کن|بده|بزن)(?:ید|ین)?|بهم (?:بگو|خبر بده|زنگ بزن)|بگو بهم|(?:یه )?(?:تلنگر|زنگ|بوق) بزن بهم',
  "(?:can you |could you )?(?:remind me|give me a reminder|set a reminder|ping me)|don[’']?t let me forget",
  '(?:فيك )?(?:تذكرني|ذك[ّ]?رني|ذكريني|ذكّرني|فكرني|فكريني|نبهني|صحيني|خبرني)|لا (?:تخليني أ?ا?نسى|تنسيني)|ما تنساني',
];
const call = new RegExp(`(?<!\\p{L})(?:${calls.join('|')})(?!\\p{L})`, 'giu');
/** Small words that are left at the edges then. */
const edge =
  /^(?:[\s،,.:؛؟?!-]|(?:بگو|که|تا|و|در|تو|از|رو|to|of|about|that|on|at|in|by|the|أن|بأن|ان|ب|في|على|عن)(?=\s))+|(?:[\s،,.:؛؟?!-]|(?<=\s)(?:قبلش|قبله|قبلها|که|تا|و|در|رو|to|on|at|in|by|أن|ان|في))+$/giu;
/** Where a time stood; "برای شنبه" goes with it. */
const cut = '◇';
const beforeTime = /(?:(?<!\p{L})(?:برای|برا|واسه|تا|در|توی?|به|از|for|of|on|at|in|by|until|في|يوم)\s+(?:the\s+)?)?◇/gu;
const fewWords = 4;
const longestTitle = 60;

/**
 * What was typed, without its time and the call; of a long story only what matters of it.
 * @param gone what only says before what
 */
function titleOf({ text, slots }: Asked, gone: readonly Mark[]): string {
  const isTime = ({ slot }: Mark) => slot === 'due' || slot === 'when' || slot === 'per';
  const times = [...slots.marks.filter(isTime), ...gone];
  const left = times.reduce((rest, { said }) => rest.replace(said, cut), text).replace(beforeTime, ' ');
  const own = left
    .replace(call, ' ')
    .replace(/\s+/g, ' ')
    .replace(/\s(?=[،,.])/g, '')
    .replace(edge, '')
    .trim();
  const named = slots.marks.filter((mark) => !times.includes(mark)).map(({ said }) => said);
  return own.length > longestTitle && named.length > 0 ? named.join(' ') : own;
}

/** The reminder that "فردا" completes and "نه، ساعت ۶" puts right. */
function begunBefore({ text, slots, last }: Asked, own: string): Facts | undefined {
  if (last?.form !== 'd.remind' || !last.facts.rows?.[0]) return;
  const isAnswer = last.ask !== undefined && own.split(' ').length < fewWords;
  const isElsewhere = slots.marks.some(({ said }) => !text.includes(said));
  return isAnswer || isElsewhere || own === '' || isOnlySmall(own) ? last.facts : undefined;
}

/** The day of what is named beside it, or was just spoken of. */
function anchorOf(asked: Asked): { readonly day: When; readonly title: string } | undefined {
  const { basis, slots, last, answerAs } = asked;
  const said = slots.all('what2').join(' ') || slots.all('what', 'who').join(' ');
  const ids = slots.named(said, 'cheque', 'plan', 'rule', 'person').map(({ id }) => id);
  const dues = allDues(basis).filter(({ date }) => dayNumber(date) >= dayNumber(basis.now));
  const due =
    dues.find(({ id }) => ids.includes(id)) ?? dues.find((one) => said && isCalled(nameOfDue(basis, one), said));
  if (due) return { day: due.date, title: nameOfDue(basis, due) };
  // "A week before the insurance runs out": reminders and usual days, too.
  const [row] = said ? [] : (last?.facts.rows ?? []);
  const day = said ? answerAs('thing.next', [{ slot: 'what', said }]).facts?.day : (row?.day ?? last?.facts.day);
  return day && (!said || +new Date(day) > basis.now) ? { day, title: row?.name ?? said } : undefined;
}

/** Undefined where no day was said, or it is over. */
function momentOf(asked: Asked, told: Told, begun: Facts | undefined): Date | undefined {
  const { now, language } = asked.basis;
  if (told.inMinutes !== undefined) return new Date(now + told.inMinutes * minute);
  // "روز بعدش" comes after the day of the card.
  const isDayAfter = asked.slots.marks.some(({ said }) => plainWords(said) === 'day hence');
  const place = begun?.day && (told.beside ?? (isDayAfter ? ({ unit: 'day', steps: 1 } as const) : undefined));
  const before = place ? undefined : told.daysBefore;
  const anchor = before === undefined ? undefined : anchorOf(asked);
  const period = place
    ? periodBeside(periodAround(+new Date(begun!.day!), 'day', language), place, now, language)
    : (told.period?.ahead ?? told.period);
  if (before !== undefined ? !anchor : !period) return;
  // "اسفند" is on its first day, "این ماه" and "تا بیستم" on the last one.
  const isBegun = period && period.kind !== 'day' && +period.from <= now;
  // "نه، ساعت ۱۰" leaves the day of the card.
  const kept = told.isAnyDay ? begun?.day : undefined;
  const day = anchor
    ? startOfDay(anchor.day, -before!)
    : kept
      ? startOfDay(kept)
      : isBegun
        ? startOfDay(period.to, -1)
        : startOfDay(period!.day ?? period!.from);
  // "پس فردا" leaves the hour of the card, as "ساعت ۱۰" leaves its day.
  const card = begun?.day && new Date(begun.day);
  const hour = told.minutes ?? (card ? card.getHours() * 60 + card.getMinutes() : usualHour);
  // After five in the afternoon "ساعت ۶" is no morning.
  const isLater = kept !== undefined && new Date(kept).getHours() >= 12 && hour < halfDay && !told.isOfPart;
  const at = new Date(+day + (isLater ? hour + halfDay : hour) * minute);
  if (+at > now || dayNumber(day) !== dayNumber(now)) return +at > now ? at : undefined;
  // "ساعت ۸", said at noon, is in the evening; without an hour it is the next full one.
  const later =
    told.minutes === undefined ? new Date(new Date(now).setMinutes(60, 0, 0)) : new Date(+at + halfDay * minute);
  const isToday = +later > now && dayNumber(later) === dayNumber(now) && !told.isOfPart;
  return isToday ? later : new Date(+startOfDay(now, told.period?.ahead ? 7 : 1) + (+at - +day));
}

const pointing = /(?<!\p{L})(?:(به|از)ش|him|her)(?!\p{L})/iu;

export const remind: Tell = (asked): Answer => {
  const { basis, slots } = asked;
  const { t, language } = basis;
  const told = slots.told('due') ?? slots.told('when');
  const isBeside = told !== undefined && told.daysBefore !== undefined && !slots.has('what2');
  const gone = isBeside && anchorOf(asked) ? slots.marks.filter(({ slot }) => slot === 'what') : [];
  // "بهش زنگ بزنم", after whomever was spoken of
  const [whom = ''] = slots.all('who').filter((said) => !asked.text.includes(said));
  // Of "بقیه‌ش رو میده" the sentence before tells more.
  const meant = slots.in('what').find(({ said }) => !asked.text.includes(said) && slots.marks[0]?.said === said);
  // "قسط ماشین رو دو روز قبلش بدم"
  const short = titleOf(asked, gone);
  const whole = /^\S+$/u.test(short) ? titleOf(asked, []) : short;
  const own = meant?.said ?? (whom ? whole.replace(pointing, (_, of = '') => `${of} ${whom}`.trim()) : whole);
  const begun = begunBefore(asked, own);
  const title = begun?.rows?.[0]?.name || own || (told && anchorOf(asked)?.title) || '';
  if (!title) return { text: t('چه چیزی را یادت بیندازم؟', 'Of what?', 'بماذا أذكّرك؟'), ask: { slot: 'what' } };
  const facts = { rows: [{ kind: 'reminder', id: '', name: title } as const] };
  const at = told && momentOf(asked, told, begun);
  const when = t('چه روزی و چه ساعتی؟', 'On which day, and when?', 'في أي يوم وساعة؟');
  if (!at) return { text: when, facts, ask: { slot: 'due' } };
  // Once it is saved it is that one which is put right.
  const saved = begun && asked.last?.isSaved ? begun.rows?.[0]?.id : undefined;
  const day = `${formatJalaliDateLong(at, language)}${t('، ', ', ', '، ')}${timeOfDay(at)}`;
  return prepared(
    basis,
    {
      ...{
        type: 'create_reminder',
        summary: title,
        payload: { title, headline: title, at: at.toISOString(), ...(saved && { id: saved }) },
      },
      fields: field(t('وقت', 'Time', 'الوقت'), day),
    },
    { ...facts, day: at },
    ...(slots.every() ? [onlyOnce(basis)] : []),
  );
};
