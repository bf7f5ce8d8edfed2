// "نرگس می‌گوید گوشت گران شده. هزینه‌ی گوشت امسال را با پارسال مقایسه کنید، چون باید برنامه بریزیم": what people write who explain
// themselves. Where the whole is not understood, the sentence that asks is tried without the others, and without its clauses that
// name nothing: no thing, no time, no figure, no question and no condition.
import type { Reading } from './reading.ts';

const sentence = /(?<=[.؟?!])\s+|\n+/u;
/** A reason, a purpose or an objection begins or ends there. */
const clause =
  /(?<=[،,])\s+|\s+(?=(?:یا|که|چون|چونکه|زیرا|ولی|اما|وگرنه|because|since|but|so|as|or|لأن|لأنه|لأني|ولكن|لكن|بس|أو|لو)\s)|\s+(?=تا\s(?:\S+\s){0,4}(?:ب|ن)\S+[مدی][.؟?!]*$)/u;

const asking = new Set(
  'sum total count mean most least last next when whenIs who which where share compare why trend list how worthIt profit enough priced left ends may can owing owed'.split(
    ' ',
  ),
);
const deciding = new Set('if without omit above below future paid bought got came gave'.split(' '));
/** What stands now or is to come, whenever the rest was: no time of another sentence belongs to it. */
const lasting = new Set('left own owing owed balance enough may can ends next must dues worth price priced'.split(' '));

const holds = ({ heard }: Reading, marks: ReadonlySet<string>) =>
  heard.some((one) => one.marks.some((mark) => marks.has(mark)));

/** "که نباید فراموش کنم" asks nothing. */
const interrogative = new Set(
  'sum count mean most least last next when whenIs who which where share compare why trend left ends'.split(' '),
);
const namesNothing = (reading: Reading) =>
  reading.pieces.length + reading.times.length + reading.amounts.length + reading.counts.length === 0 &&
  !holds(reading, interrogative) &&
  !holds(reading, deciding);

const [conditions, limits, denials] = [['if', 'without', 'omit'], ['above', 'below'], ['not']].map(
  (marks) => new Set(marks),
);
/** "خیلی گران‌تر از پارسال" sets no limit. */
const isBound = (reading: Reading) =>
  holds(reading, conditions!) || (reading.amounts.length + reading.counts.length > 0 && holds(reading, limits!));
const restricts = (reading: Reading) => isBound(reading) || (reading.pieces.length > 0 && holds(reading, denials!));

const somebody = /(?<!\p{L})(?:ایشان|ایشون|او|وی|him|her)(?!\p{L})/u;
const withoutEnd = (text: string) => text.replace(/[،,.]+$/u, '');

const telling =
  /(?<=^|\s)(?:بگو|بگید|بگین|بفرمایید|ببین|(?:می[\u200c ]?خوا(?:م|هم|ستم)\s)?(?:بدونم|بدانم|ببینم)|tell me|like to know|want to know|قل لي|قولي|أن أعرف)\s+(?=(?:\S+\s+){0,4}(?:چق|چند|کی\s|کجا|کدوم|کدام|چه|آیا|how|when|what|which|كم|متى))/iu;
/** "خسته‌ام، حساب کتاب نکن، فقط بگو این هفته چقدر خرج کردیم": behind "tell me" stands all that is asked. */
export function askedIn(text: string, read: (part: string) => Reading): string {
  const [before = '', ...rest] = text.split(telling);
  const { pieces, times, amounts, counts } = read(before);
  const isAlone = pieces.length + times.length + amounts.length + counts.length === 0;
  return rest.length === 1 && before.trim() && isAlone ? rest[0]! : text;
}

const opinion = /(?<=[؟?])\s+(?:به نظرم|فکر (?:کنم|می[\u200c ]?کنم)|حس می[\u200c ]?کنم|انگار|گمونم|گمانم)\s[^؟?]*$/u;
/** "امسال چقدر کادو خریدیم؟ به نظرم زیاد است": what somebody thinks of it changes nothing. */
export function withoutOpinion(text: string, read: (part: string) => Reading): string {
  const [said] = opinion.exec(text) ?? [];
  if (!said) return text;
  const { pieces, times, amounts, counts } = read(said);
  return pieces.length + times.length + amounts.length + counts.length > 0 ? text : text.replace(opinion, '');
}

const ofDebts = /بدهکار|بدهی|طلب|قرض|\bowes?\b/u;
const toPerson = /(?<!\p{L})(?:بهش|بهشون|به (?:ایشان|ایشون|او|اون|وی))(?!\p{L})/u;
const fromPerson = /(?<!\p{L})(?:ازش|ازشون|از (?:ایشان|ایشون|او|اون|وی))(?!\p{L})/u;
/** "آقای فتحی زنگ زد. چقدر بهش بدهکاریم؟": who was named right before is meant. */
export function withPerson(text: string, read: (part: string) => Reading): string {
  const [, lead = '', question = ''] = /^(.+?)[.،!\n]\s*([^.،!\n]+)$/su.exec(text) ?? [];
  if (!lead || !ofDebts.test(question)) return text;
  const peopleIn = ({ pieces }: Reading) =>
    pieces.filter(({ named, parts }) => [...named, ...parts].some(({ kind }) => kind === 'person'));
  const [before, own] = [read(lead), read(question)];
  const [person, ...others] = peopleIn(before);
  if (!person || others.length + own.pieces.length > 0 || before.amounts.length > 0) return text;
  const { said } = person;
  const named = question.replace(toPerson, `به ${said}`).replace(fromPerson, `از ${said}`);
  if (named !== question) return named;
  return /(?<!\p{L})(?:بهم|بهمون|به ما|به من)(?!\p{L})/u.test(question) ? `${said} ${question}` : text;
}

/** The shorter texts that may say the same, the fullest first. */
export function paredOf(text: string, read: (part: string) => Reading): readonly string[] {
  const sentences = text
    .split(sentence)
    .map((part) => part.trim())
    .filter((part) => part.length > 1);
  const questions = sentences.filter((one) => /[؟?]$/.test(one));
  const asks = questions.length > 0 ? questions : sentences.filter((one) => holds(read(one), asking));
  const [question, ...others] = asks;
  if (!question || others.length > 0) return [];
  const at = sentences.indexOf(question);
  // "دلار و طلا رو حساب نکن" changes what was asked.
  if (sentences.slice(at + 1).some((one) => restricts(read(one)))) return [];
  const context = sentences.slice(0, at).map(read);
  if (context.some(isBound)) return [];
  const own = read(question);
  const person = context.flatMap(({ pieces }) => pieces.filter(({ named }) => named[0]?.kind === 'person')).at(-1);
  const named = person ? question.replace(somebody, person.named[0]!.name) : question;
  // "ماه پیش خیلی رستوران رفتیم. چقدر شد؟" asks about last month.
  const times = context.flatMap((one) =>
    one.times.map(({ from, to }) => one.text.slice(one.words[from]!.from, one.words[to - 1]!.to)),
  );
  const isOpen = own.times.length === 0 && times.length > 0 && !holds(own, lasting);
  if (isOpen) return [];
  const parts = named.split(clause).filter(Boolean);
  const said = parts.filter((part) => !namesNothing(read(part))).map(withoutEnd);
  const mark = /[؟?]$/.test(question) && !/[؟?]$/.test(said.at(-1) ?? '') ? '؟' : '';
  return [...new Set([named, `${said.join(' ')}${mark}`])].filter((one) => one !== text && one.length > 2);
}
