// "امیر یک میلیون به رضا داد": whoever shares the household gives for it, and nothing came in.
import { isRelative } from './words/people.ts';

/**
 * A gift or expense told of a member is reworded as the household's own, or as a transfer between
 * two members' accounts. Whatever fails a check comes back exactly as typed.
 */
const giving = /(?<!\p{L})(?:انتقال )?(داد|فرستاد|زد|ریخت)(?=\s*[.!]?$|\s(?:به|[\d۰-۹]))/u;
/** "امیر یک میلیون برای ماشین خرج کرد" */
const spent = /(?<!\p{L})خرج کرد(?!\p{L})/u;
const asked = /[؟?]|(?<!\p{L})(?:چق\S*|چند|چی|کی|کجا)(?!\p{L})/u;
const amount = /[\d۰-۹]|میلیون|هزار|تومن|تومان/u;
/**
 * "ما" is passed over only as a whole word, so "به مادر" still names somebody.
 */
const target = /(?<!\p{L})به\s(?!(?:ما|خودم|خودمون|نام|عنوان|خاطر|جای)(?!\p{L})|حساب|کارت)(\p{L}+)/u;

/** "امیر بهم ۲ میلیون داد" */
const toMe = /(?<!\p{L})(?:بهم|برام)(?!\p{L})/u;

export function withOwnGift(typed: string, members: readonly string[], speaker: string): string {
  // Lets the receiver be found as "من", which then stands for the speaker.
  const text = typed.replace(toMe, 'به من');
  const [first = '', second = ''] = text.split(' ');
  const member = members.find(
    (name) => name === first || (name === second && /^(?:دی|ام|پری|\S*شنبه|جمعه)/u.test(first)),
  );
  if (!member || !amount.test(text) || asked.test(text)) return typed;
  if (spent.test(text)) return text.replace(`${member} `, '').replace(spent, 'خرج کردیم');
  const [, named] = target.exec(text) ?? [];
  const to = named === 'من' ? speaker : named;
  if (!to || to === member || !giving.test(text)) return typed;
  // "امیر یک میلیون به رضا داد" becomes "از حساب امیر یک میلیون به حساب رضا انتقال دادم" where
  // both are members.
  if (members.includes(to))
    return text
      .replace(/(?<!\p{L})قرض\s/u, '')
      .replace(member, `از حساب ${member}`)
      .replace(target, `به حساب ${to}`)
      .replace(giving, 'انتقال دادم');
  // "به همکارش"
  const theirs = /ش$/.test(to) && isRelative(to.slice(0, -1)) ? `به ${to.slice(0, -1)} ${member}` : `به ${to}`;
  // For an outsider, "امیر یک میلیون به علی داد" becomes "یک میلیون به علی دادیم".
  return text.replace(`${member} `, '').replace(target, theirs).replace(giving, '$1یم');
}
