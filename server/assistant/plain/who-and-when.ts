// Whom, from which account and when, as what happened tells it.

import { craft, ownedBy } from '../tools/title-runs.ts';
import { isGivenName, isWorker } from '../words/people.ts';
import { placesOf } from './priced.ts';
import type { Meant } from './ways.ts';

export const isCash = (account = ''): boolean => /نقد|کیف|جیب|کاش/u.test(account);
const own =
  /^حقوقم|خود(?:م|مو|مون|مان)(?!\p{L})|(?:کارت|حساب) من(?!\p{L})|(?<!\p{L})(?:کارت|حساب)م(?:ون|ان)?(?!\p{L})/u;
export const isTheirs = (account = ''): boolean => /خودش|(?:کارت|حساب|حقوق)ش(?!\p{L})/u.test(account);

/** The name under which the account is found; undefined for "کارت", which may be any. */
export function accountSaid(account: string | undefined, payer?: string): string | undefined {
  if (payer && (!account || isTheirs(account))) return payer;
  if (!account || /^(?:کارت|حساب|بانک|عابر\s?بانک|عابر|خودپرداز)$/u.test(account)) return;
  if (isCash(account)) return 'نقدی';
  if (/^سپرده\S{0,3}$/u.test(account)) return 'پس‌انداز';
  return own.test(account) ? 'کارت خودم' : account;
}

const toWhom = /(?:^|\s)(?:به|برای|برا|واسه|مال)\s*$/u;
const hasPaid = /(?:^|\s)(?:حساب کرد|پرداخت کرد|داده?|زده?|خریده?|کشیده?|رفته)(?!\p{L})/u;
const paidUp =
  /(?<!(?:^|\s)(?:به|برای|برا|واسه|از)\s)(?<!\p{L})(\p{L}+)\s(?:با (?:کارت|حساب) خودش\s|خودش\s|کارت\s)?(?:حساب کرد|پرداخت کرد|داده?|کشیده?)(?!\p{L})/gu;

const subject = /(?<!(?:^|\s)(?:به|برای|برا|واسه|از|مال)\s)(?<!\p{L})\p{L}+/gu;

/** "امیر حساب کرد" */
export function payerIn(meant: Meant, deed = hasPaid): string | undefined {
  const { text, marks } = meant;
  const [who] = placesOf(meant, marks.who);
  if (who && !toWhom.test(text.slice(0, who.from)) && deed.test(text.slice(who.to))) return who.said;
  const paid = [...text.matchAll(paidUp)].map(([, name = '']) => name).find(isGivenName);
  // "امیر لاستیک ماشین را عوض کرد، ۲۱ میلیون از حساب خودش"
  return paid ?? (isTheirs(marks.account) ? text.match(subject)?.find(isGivenName) : undefined);
}

const paidInCash =
  /(?<!\p{L})نقد(?:ا|اً|ی)?\s(?:داد|پرداخت|حساب)|(?:داد|پرداخت|حساب کرد)\S*\sنقد|(?<!\p{L})نقدا(?:ً)?(?!\p{L})|[،,]\s*نقدی?\s*[.!]*$/u;
const byCard = /(?<!(?:^|\s)(?:به|ب|تو|توی)\s)(?:کارت|حساب)\s(?:خرج\s)?(?:خانه|خونه|\p{L}+)/gu;

/** "کارت نرگس", "نقداً حساب کردم": also where nobody marked it. */
export function accountOf({ text, marks: { account } }: Meant): string | undefined {
  if (account) return account;
  if (paidInCash.test(text)) return 'نقدی';
  const isSure = (card: string) => /(?:خانه|خونه)$/u.test(card) || isGivenName(card.split(' ').at(-1)!);
  return text.match(byCard)?.find(isSure);
}

/** "کفش برای پارسا", "آرایشگاه امیر" */
export function withWhom(meant: Meant, thing: string): string {
  const { text, marks } = meant;
  const [who] = placesOf(meant, marks.who);
  if (!who) return thing;
  if (!thing) return who.said;
  const link = /(?:^|\s)(به|برای|برا|واسه)\s*$/u.exec(text.slice(0, who.from))?.[1];
  // "شارژ ساختمان رو دادم به مدیر"
  if (link === 'به' && isWorker(who.said) && !/عیدی|انعام|هدیه|کادو|پاداش/u.test(thing)) return thing;
  // "به آقا کریم نجار … برای تعمیر کمد"
  const [done = '', ...reasons] = thing.split(' برای ');
  if (link === 'به' && craft.test(done) && reasons.length > 0) return reasons.join(' برای ');
  // "به هستی بابت کارنامه‌اش هدیه دادم"
  const [, own] = /^(.+ (?:برای|بابت) .+?)\u200cاش$/u.exec(thing) ?? [];
  if (link === 'به' && own) return `${ownedBy(own)} ${who.said}`;
  if (link) return `${thing} ${link === 'به' ? 'به' : 'برای'} ${who.said}`;
  // "داروی پارسا"
  const last = placesOf(meant, marks.what).at(-1);
  if (!last || who.from < last.to || !/^\s?(?:ی\s)?$/u.test(text.slice(last.to, who.from))) return thing;
  return `${last.said.startsWith(thing) ? last.said : thing} ${who.said}`;
}

const month = '(?:فروردین|اردیبهشت|خرداد|تیر|مرداد|شهریور|مهر|آبان|آذر|دی|بهمن|اسفند)';
const span = new RegExp(`^(?:این (?:هفته|ماه|ترم)\\S*|(?:ماه )?${month}(?:\\sماه)?)$`, 'u');

/** "شارژ ساختمون دی" says which one was paid, and not when. */
const isOfThing = ({ text, marks: { what, when = '' } }: Meant): boolean => {
  const [thing, time] = [placesOf({ text }, what).at(-1), placesOf({ text }, when)[0]];
  return span.test(when) && !!thing && !!time && /^\s?ی?\s?$/u.test(text.slice(thing.to, time.from));
};

export const ofTime = (meant: Meant, thing: string): string =>
  thing && isOfThing(meant) ? `${thing} ${meant.marks.when}` : thing;

/**
 * "شب یلدا" is a day; "ساعت هفت صبح" and "صبح جمعه" tell of no other day than today and "جمعه".
 * @param isOnce "این ماه" says which of several, and not when
 */
export function dayOf(meant: Meant, isOnce = false): string {
  const { when = '' } = meant.marks;
  if (isOfThing(meant) || (isOnce && span.test(when))) return '';
  return (
    when
      .replace(/\s*ساعت\s.*$/u, '')
      // "دو سه روز پیش"
      .replace(/^(?:یکی|یک|یه|دو|سه|چهار)\s(?=(?:دو|سه|چهار|پنج)\s(?:روز|هفته|ماه)\s)/u, '')
      .replace(/^(?:شب )?(?:یلدا|چله)$/u, '۳۰ آذر')
      .replace(/^(?:سر\s)?(?:صبح|ظهر|عصر)(?:\s(?:تا حالا|تا الان))?(?:\s|$)/u, '')
      .trim()
  );
}
