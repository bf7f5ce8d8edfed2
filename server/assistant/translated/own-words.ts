// What an answer says of the words of a question is said as the person wrote them, and not as they were put into Persian.
import type { Answer } from '../tool.ts';
import { isGivenName } from '../words/people.ts';
import { spelled } from '../words/spelling.ts';
import type { Names } from './arabic.ts';
import { remindedOf } from './arabic-parts.ts';
import { isPerson, prepositions } from './kinds.ts';
import type { Said } from './order.ts';

const partsOf = (text: string) =>
  text
    .split(/[\s\u200c]+/)
    .map(spelled)
    .filter(Boolean);

export interface Typed {
  readonly typed: string;
  readonly said: readonly Said[];
}

/** "شام خوردیم" was one word. */
const isPartOf = (part: string, { kind, persian }: Said) => kind === 'verb' && partsOf(persian)[0] === part;

/** "تبرعت لمدرستي" was a donation, "مليونين للعيد" a present. */
const givenAs = new Map([
  ['کمک', 'تبرع'],
  ['عیدی', 'عيدية'],
  ['شارژ', 'شحن'],
]);

/** The words as they were typed, where all of them were; nothing for a name of the household. */
function typedFor(text: string, { typed, said }: Typed, names: Names, isTitle = false): string | undefined {
  const parts = partsOf(text);
  // What the app itself says is Arabic already.
  if (parts.length === 0 || /[يكىة]/.test(text) || names.longNameAt(parts, 0)?.length === parts.length) return;
  const found: Said[] = [];
  for (let at = 0; at < parts.length; ) {
    // "خواهر" is called "أختي", as "خواهرم" was.
    const isSaid = (part: string, index: number) =>
      part === parts[at + index] || part === `${parts[at + index]}م` || part === `${parts[at + index]}مون`;
    // "مو" of "موم" was "شعري", too.
    const ownParts = ({ persian }: Said) => {
      const [many, ...pair] = partsOf(persian.replace(/^هر دو /, '2 '));
      // "قميصين" were two of them.
      const own = /^\d+$/.test(many ?? '') && pair.length > 0 && parts[at] !== many ? pair : partsOf(persian);
      const owner = /\u200c([مش])$/.exec(persian)?.[1];
      return owner && parts[at + own.length - 1] !== owner ? own.slice(0, -1) : own;
    };
    const fits = (each: Said) => each.kind !== 'stop' && !found.includes(each) && ownParts(each).every(isSaid);
    // "فواكه 650 الف وخضرة 90 الف": the thousand behind the herbs is theirs.
    const one = said.find((each) => each.from >= (found.at(-1)?.to ?? 0) && fits(each)) ?? said.find(fits);
    const deed = said.find((each) => isPartOf(parts[at]!, each));
    if (one) found.push(one);
    else if (!deed && !isTitle) return;
    // "تغدينا", "تعشينا برة": nothing else tells what it was.
    else if (deed && parts.every((part) => /^(?:ناهار|شام|بیرون)$/.test(part))) found.push(deed);
    at += one ? ownParts(one).length : 1;
  }
  if (found.length === 0) return;
  const isDeed = parts.length === 1 || said.some((each) => isPartOf(parts[0]!, each));
  const given = isDeed ? givenAs.get(parts[0]!) : undefined;
  const rest = given ? found.filter(({ persian }) => persian !== parts[0]) : found;
  const inOrder = rest.toSorted((a, b) => a.from - b.from);
  /** "اروح للبنك": the small word between them belongs to it. */
  const between = (from: number, to: number) => {
    const isLeftOut = said.some((one) => one.from < to && one.to > from && !prepositions.has(one.persian));
    return isLeftOut ? ' ' : typed.slice(from, to);
  };
  const [first, ...more] = inOrder;
  // "لهستي بنطلون" is for her.
  const isForFirst =
    first &&
    isPerson(first.persian) &&
    more.some(({ persian }) => !isPerson(persian) && !isGivenName(persian)) &&
    !/^(?:ابو|ام)$/.test(first.persian) &&
    /(?:^|\s)ل$/.test(typed.slice(0, first.from));
  const own = inOrder
    .map(({ from, to }, at) => (at > 0 ? between(inOrder[at - 1]!.to, from) : '') + typed.slice(from, to))
    .join('')
    .trim();
  if (given) return `${given} ${own}`.trim();
  return remindedOf(isForFirst ? `ل${own}` : own, typed).replace(/^لل(?=\p{L}{3})/u, 'ال');
}

/** As links write it. */
const unescaped = (text: string) => decodeURIComponent(text.replaceAll('+', ' '));
const escaped = (text: string) => encodeURIComponent(text).replaceAll('%20', '+');

/**
 * @param typed what was asked, and before it what that goes on with
 * @param isRead whether the answer is in Persian: then its words stay
 */
export function inOwnWords(answer: Answer, typed: readonly Typed[], names: Names, isRead: boolean): Answer {
  const wordsBack = (text: string) => typed.map((one) => typedFor(text, one, names)).find(Boolean);
  /** "آرایشگاه نرجس" after "حلاقة أمير" and "نرجس مو أمير": some words stand in the one sentence, and some in the other. */
  const fromSeveral = (text: string): string | undefined => {
    const parts = text.split(' ');
    const isKnown = names.longNameAt(partsOf(text), 0)?.length === partsOf(text).length;
    const own = parts.map((part) => wordsBack(part) ?? (typed.some((one) => one.typed.includes(part)) ? part : ''));
    return typed.length > 1 && parts.length > 1 && !isKnown && own.every(Boolean) ? own.join(' ') : undefined;
  };
  const back = (text: string) => wordsBack(text) ?? fromSeveral(text) ?? text;
  const quoted = new Set<string>();
  /** "«الدجاج» … «مرغ»": what was asked about is named as it was said, and what is recorded as it stands there. */
  const once = (text: string) => {
    const own = back(text);
    if (isRead || quoted.has(own)) return text;
    quoted.add(own);
    return own;
  };
  const { action, links, followups, next } = answer;
  const withNames = (text: string) => text.replace(/(?<=«)[^«»]+(?=»)/g, back);
  /** Of a title what was typed remains, where not all of it was. */
  const asTitle = (text: string) => {
    const whole = back(text).replace(/(?<=قرض (?:من|إلى) ).+$/u, back);
    const isArabic = /[يكىةأإ]/.test(typed[0]?.typed ?? '');
    return whole === text && isArabic
      ? (typed.map((one) => typedFor(text, one, names, true)).find(Boolean) ?? text).replace(/\s(?:لل|ل|ب|في|و)$/u, '')
      : whole;
  };
  const isNothing = (title: string) => /^(?:على|في|من|عن|لل?|ب)?$/u.test(title);
  const named = new Map(
    Object.entries(action?.payload ?? {}).flatMap(([key, value]) => {
      const put = (text: string) => {
        const own = key === 'description' ? asTitle(text) : back(text);
        return isNothing(own) ? text : own;
      };
      const typedSo = typeof value === 'string' ? withNames(put(value)) : value;
      return typedSo !== value ? [[value, typedSo] as const] : [];
    }),
  );
  const isOther = action?.type !== 'create_transaction';
  const own = <T>(value: T): T => (typeof value === 'string' ? ((named.get(value) ?? value) as T & string) : value);
  return {
    ...answer,
    ...(answer.note && {
      note: typed.map((one) => typedFor(answer.note!, one, names)).find(Boolean) ?? typed[0]!.typed,
    }),
    text: answer.text.replace(/(?<=[«“])[^«»“”]+(?=[»”])/g, once),
    ...(links && {
      links: links.map((link) => ({
        ...link,
        route: link.route.replace(/(?<=[?&](?:note|name)=)[^&]+/g, (note) => escaped(back(unescaped(note)))),
      })),
    }),
    ...(followups && { followups: followups.map(back) }),
    ...(next && { next: back(next) }),
    ...(action && {
      action: {
        ...action,
        summary: own(action.summary),
        payload: Object.fromEntries(Object.entries(action.payload).map(([key, value]) => [key, own(value)])),
        // The first is what it was for; a category may be called the same.
        ...(action.fields && {
          fields: action.fields.map((field, at) => ({
            ...field,
            value: at === 0 || isOther || field.value.includes('«') ? own(field.value) : field.value,
          })),
        }),
      },
    }),
  };
}
