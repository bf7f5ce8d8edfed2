// What Arabic verbs mean, in all their forms: "دفعنا", "دفعتها" and "بيدفعولنا" are one row.
import { spelled } from '../words/spelling.ts';

/**
 * What it says ("deed" is a part of the title, as in "غسلنا السيارة"), then each verb as "he did : I did, without its ending : he does, without its beginning". "-" is left out: it would
 * be a noun, such as "غير".
 */
const table = `
  spending | صرف:صرف:صرف أنفق:أنفق:نفق كلف:كلف:كلف ضيع:ضيع:ضيع
  paid gave | دفع:دفع:دفع أعطى:أعطي:عطي عطى:عطي:عطي انطى:انطي:نطي سدد:سدد:سدد حط:حطي:حط ودى:ودي:ودي
  paid | راح:رح:روح -:ذهب:ذهب طلع:طلع:طلع خرج:خرج:خرج
  bought | اشترى:اشتري:شتري شرى:شري:شري جاب:جب:جيب -:طلب:طلب شرب:شرب:شرب حجز:حجز:حجز ركب:ركب:ركب زار:زر:زور تناول:تناول:تناول -:قصي:- -:گصي:-
  paid deed | عبى:عبي:عبي فول:فول:فول -:أكل:أكل تغدى:تغدي:تغدى تعشى:تعشي:تعشى -:فطر:فطر -:غسل:غسل -:شحن:شحن -:غير:غير -:بدل:بدل صلح:صلح:صلح
  issued | كتب:كتب:كتب حرر:حرر:حرر
  got | أخذ:أخذ:أخذ
  came | وصل:وصل:وصل نزل:نزل:نزل قبض:قبض:قبض استلم:استلم:ستلم تلقى:تلقي:تلقى أجا:اجي:جي إجا:جي:يجي جاء:جي:أتي
  sold | باع:بع:بيع
  saved | وفر:وفر:وفر ادخر:ادخر:دخر -:جمع:جمع حوش:حوش:حوش أودع:أودع:ودع
  transfers | حول:حول:حول نقل:نقل:نقل دز:دزي:دز
  withdrawn | سحب:سحب:سحب
  lent | سلف:سلف:سلف أقرض:أقرض:قرض داين:داين:داين
  borrowed | استلف:استلف:ستلف تسلف:تسلف:تسلف اقترض:اقترض:قترض استدان:استدن:ستدين
  gaveBack | رجع:رجع:رجع رد:ردي:رد استرد:استردي:سترد أعاد:أعد:عيد
  exceeded | تجاوز:تجاوز:تجاوز
  ends | خلص:خلص:خلص انتهى:انتهي:نتهي كمل:كمل:كمل
  enough | كفى:كفي:كفي
  compare | زاد:زد:زيد ارتفع:ارتفع:رتفع صعد:صعد:صعد
  can | قدر:قدر:قدر استطاع:استطع:ستطيع
`;

export interface ArabicVerb {
  readonly marks: readonly string[];
  readonly isPast: boolean;
  /** I did it, or we. */
  readonly isOurs: boolean;
  /** "رجعلي": to me. */
  readonly isToUs: boolean;
  /** "اشتريناه": it tells of something that was named. */
  readonly hasObject: boolean;
}

interface Stem {
  readonly marks: readonly string[];
  readonly endings: RegExp;
  readonly isOurs: boolean;
}

/** Whom it was done to, and for whom. */
const objects = '(?<it>ه|ها|هم|هن|ک|کم|و)?(?<us>لی|لنا)?(?:له|لها|لهم|لک|لکم|لو|لون)?';
const he = new RegExp(`^(?:ت|وا|و)?(?:${objects}|(?<me>نی|نا))$`);
const we = new RegExp(`^(?:ت|نا|تم|تو|توا|تی)${objects}$`);
const does = new RegExp(`^(?:ون|وا|ین|و|ی)?(?:${objects}|(?<me>نی|نا))$`);
/** "اشتروا" and "اشترت" leave out the last letter. */
const they = /^(?:وا|ت)(?<it>ه|ها|هم)?$/;
/** "بندفع", "حندفع" and "دندفع" say when. */
const beginnings = /^(?:[بمدحسه]|ح?ت)?[انیت]$/;
const isOwnBeginning = /[ان]$/;

type Stems = Map<string, Stem[]>;
const add = (stems: Stems, stem: string, own: Stem) =>
  stem === '' ? stems : stems.set(stem, [...(stems.get(stem) ?? []), own]);
const [done, doing]: readonly [Stems, Stems] = [new Map(), new Map()];
for (const line of table.trim().split('\n')) {
  const [said = '', verbs = ''] = line.split('|').map((part) => part.trim());
  const marks = said.split(' ');
  for (const verb of verbs.split(' ')) {
    const [past = '', first = '', present = ''] = verb.split(':').map(spelled);
    // "دفعت" is "I paid" and "she paid": who else it was is said before it.
    add(done, first, { marks, endings: we, isOurs: true });
    add(done, past, { marks, endings: he, isOurs: false });
    if (/[یا]$/.test(past)) add(done, past.slice(0, -1), { marks, endings: they, isOurs: false });
    add(doing, present, { marks: [...marks, 'ongoing'], endings: does, isOurs: false });
  }
}

function found(stems: Stems, stem: string, rest: string): Omit<ArabicVerb, 'isPast'> | undefined {
  for (const { marks, endings, isOurs } of stems.get(stem) ?? []) {
    const match = endings.exec(rest);
    if (!match) continue;
    const { it, us, me } = match.groups ?? {};
    return { marks, isOurs, isToUs: (us ?? me) !== undefined, hasObject: it !== undefined };
  }
}

function readVerb(word: string): ArabicVerb | undefined {
  for (let to = word.length; to > 1; to--) {
    const past = found(done, word.slice(0, to), word.slice(to));
    if (past) return { ...past, isPast: true };
  }
  for (let from = 1; from <= 3; from++) {
    const beginning = word.slice(0, from);
    if (!beginnings.test(beginning)) continue;
    for (let to = word.length; to > from + 1; to--) {
      const present = found(doing, word.slice(from, to), word.slice(to));
      if (present) return { ...present, isPast: false, isOurs: isOwnBeginning.test(beginning) };
    }
  }
}

const known = new Map<string, ArabicVerb | undefined>();

/** Undefined for what is no verb of the table. */
export function arabicVerb(word: string): ArabicVerb | undefined {
  if (known.has(word)) return known.get(word);
  const verb = /^[\da-z]/.test(word) ? undefined : readVerb(word);
  if (known.size > 20_000) known.clear();
  known.set(word, verb);
  return verb;
}
