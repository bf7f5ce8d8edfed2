// "لطفاً مبلغ پیتزای دیروز را به یک میلیون و ششصد اصلاح کنید", "تاریخ آن را به دیروز تغییر دهید": a record, what of it is wrong, and how it
// is to be. In plain words nothing of it is left to guess (tools/deeds/by-name.ts).

import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { meantBy } from './meant.ts';
import { inPlainWords } from './plain/index.ts';
import { isAccount } from './reading.ts';
import { gapBehind } from './tools/deeds/put-right.ts';
import { chargeCalled } from './tools/due-query.ts';
import { transactionById } from './tools/spending.ts';
import { type Listener, readFor } from './understand.ts';
import { isAskedIn } from './words/asking.ts';

const order =
  /^(?:لطفاً?|بی[\s\u200c]?زحمت|خواهشا)?[،,]?\s*(مبلغ|قیمت|رقم|تاریخ|دسته|حساب)(ش)?[ٔی\u200c]*\s?(.*?)\s?(?:را|رو)\s(?:به|بکن)\s(.+?)\s(?:(?:تغییر|اصلاح|عوض|تصحیح|ویرایش|افزایش|کاهش|زیاد|کم)\s?(?:ب?کن|ب?ده|بد)\S*|بکن\S*|برگردان\S*)\s*[.!]*$/u;
const pointing = /^(?:(?:آن|اون|این|همان|همون)(?: (?:خرج|تراکنش|مورد|یکی|خرید))?)?$/u;
const kindOfEntry = /^(?:خرید|خرج|هزینه|پرداخت)(?:[ٔی\u200c]|\sی)*\s/u;

const cleared =
  /^(?:لطفاً?|بی[\s\u200c]?زحمت)?\s*چک\s(?:.*(?:تومان|میلیون|هزار)ی\s)?(.+?)\s(?:(?:را|رو)\s(?:به[\s\u200c]عنوان\s)?(?:وصول|پاس|نقد)[\s\u200c]?شده\s(?:ثبت|منظور|علامت|درج|اعلام)|(?:وصول|پاس|نقد) (?:شد|شده است)[،,.]? (?:لطفاً? )?(?:(?:در|توی?) دفتر )?ثبت(?:ش)?)\s(?:کن|بفرما|فرما|نما)\S*(.*)$/u;

/** "چک آقای کاظمی را وصول‌شده ثبت کنید؛ بانک روز نهم اعلام کرده است.", "چک رضا کاظمی نهم دی پاس شد، ثبتش کن" */
function clearedCheque(listener: Listener, typed: string): string | undefined {
  const [, said, rest = ''] = (!isAskedIn(typed) && cleared.exec(typed)) || [];
  if (!said) return;
  const [day] = [said, rest].flatMap((part) => {
    const { words, times, text } = readFor(listener, part);
    return times.map(({ from, to }) => text.slice(words[from]!.from, words[to - 1]!.to));
  });
  const name = day ? said.replace(day, '').replace(/\s(?:در|روز)\s*$/u, '') : said;
  return [`ثبت وصول «${name.trim()}»`, day].filter(Boolean).join(' ');
}

const whichCategory =
  /^(?!.*(?:بیشتر|کمتر|زیاد|چق|چند|باید|بذار|بزار|بگذار|بهتر|کن(?:م|یم)|بزن(?:م|یم)|بنویس))(?:خرج|هزینه)?(?:[\s\u200c]?ی)?(?: که)?\s?(.+?)\s(?:(?:را|رو|هم)\s)?(?:(?:در|تو|توی|زیر|جزو|جزء|به)\s)?(?:کد[او]م|چه)\s(?:دسته|گروه)(?![\s\u200c]?ها)/u;
const recordedFor = /(?:بابت|برای|واسه|برا)\s(.+?)\s(?:ثبت|نوشت|زد|وارد|پرداخت|داد|کرد)\S*/u;
/** "خرجی که دیروز بابت کلاس زبان ثبت کردم در کدام دسته است؟" */
function filedIn(listener: Listener, typed: string): string | undefined {
  const [, said = ''] = whichCategory.exec(typed) ?? [];
  const { words, times, text } = readFor(listener, said);
  const [time] = times;
  const when = time && text.slice(words[time.from]!.from, words[time.to - 1]!.to);
  const rest = (when ? text.replace(when, '') : text).trim();
  const thing = (recordedFor.exec(rest)?.[1] ?? rest).replace(kindOfEntry, '').trim();
  return thing ? `دسته‌ی «${thing}» ${when ?? ''} چیست؟`.replace('  ', ' ') : undefined;
}

const lentToChildren =
  /(?<!\p{L})به\s(?:(?:دختر|پسر|داماد|عروس)(?:م|مان)|بچه[\s\u200c]?ها|\p{L}+[\s\u200c]?(?:آقا|خانم))\s(?:.*\s)?قرض\sداد(?:م|یم|ه[\s\u200c]?(?:ام|ایم))(?!\p{L})/u;
/** "به دامادم دو میلیون قرض دادم": in these books the household owes it to its parents. */
function lentByParents(listener: Listener, typed: string): string | undefined {
  const [said] = (!isAskedIn(typed) && lentToChildren.exec(typed)) || [];
  const isToMember = /(?:آقا|خانم)\s/u.test(said ?? '') ? listener.members.some((name) => said?.includes(name)) : true;
  if (!said || !isToMember) return;
  const { amounts, times, words, text } = readFor(listener, typed);
  const [amount, ...others] = amounts;
  const due =
    times.find(({ period }) => +(period.ahead ?? period).to > listener.basis.now && period.kind !== 'day') ??
    times.find(({ period }) => +period.from > listener.basis.now);
  const until = due && `تا ${text.slice(words[due.from]!.from, words[due.to - 1]!.to).replace(/^تا /u, '')}`;
  if (!amount?.rials || others.length > 0) return;
  return [`${amount.rials / 10} تومان قرض از «پدر و مادر»`, /نقد/u.test(typed) && 'به «نقدی»', until]
    .filter(Boolean)
    .join(' ');
}

const whatToDo = /(?<!\p{L})(?:چه (?:باید|کار|کنم|کنیم)|چ[یه]?[\s\u200c]?کار|درستش? ک|اصلاح|تصحیح)/u;
/** "شمردم، هفتصد و بیست هزار تومان بیشتر نیست. چه باید کرد؟": cash is counted, and coins are, too. */
function countedCash(listener: Listener, typed: string): string | undefined {
  if (!/(?<!\p{L})شمرد(?:م|یم)(?!\p{L})/u.test(typed) || !whatToDo.test(typed) || /سکه|طلا|دلار|یورو/u.test(typed))
    return;
  const reading = readFor(listener, typed);
  const [amount, ...others] = reading.amounts;
  if (!amount?.rials || others.length > 0) return;
  const sum = `${amount.rials / 10} تومان`;
  const gap = gapBehind(reading, amount);
  return gap === 0 ? `موجودی نقدی را به ${sum} عوض کن` : `موجودی نقدی ${sum} ${gap < 0 ? 'کمه' : 'زیاده'}، درستش کن`;
}

function orderedChange(listener: Listener, typed: string): string | undefined {
  const [, part = '', own, thing = '', value = ''] = (!isAskedIn(typed) && order.exec(typed)) || [];
  if (!part) return;
  const { basis, lastAbout } = listener;
  const to = part === 'دسته' ? `دسته‌ی ${value}` : part === 'حساب' ? `حساب ${value}` : value;
  if (own || pointing.test(thing)) {
    const one = lastAbout[0] ? transactionById(basis, lastAbout[0]) : undefined;
    const day = one?.tarikh && formatJalaliDateShort(one.tarikh, basis.now, 'fa');
    return one?.description && day ? `خرج «${one.description}» ${day} را به ${to} تغییر بده` : undefined;
  }
  const { words, times, text } = readFor(listener, thing);
  const [time] = times;
  const when = time && text.slice(words[time.from]!.from, words[time.to - 1]!.to);
  const what = (when ? text.replace(when, '') : text).replace(kindOfEntry, '').trim();
  if (!what) return;
  const of =
    part === 'تاریخ'
      ? { due: value }
      : part === 'دسته'
        ? { what2: value }
        : part === 'حساب'
          ? { account: value }
          : { amount: value };
  return inPlainWords({ form: 'd.edit', marks: { what, ...(when && { when }), ...of }, text: typed });
}

const paidIn = /(?<!\p{L})به حساب .*(?:واریز کرد|ریخت)(?:م|یم)(?!\p{L})/u;
const gift = /(?<!\p{L})(?:هدی[هۀ]|عیدی)(?:[ٔ\u200c]|\sی)*ی? \p{L}.*?(?=\s(?:است|بود|هست)(?!\p{L})|[،,.؛]|$)/u;
/** "پنج میلیون به حساب پس‌انداز نرگس واریز کردم، هدیهٔ پدربزرگ برای لپ‌تاپ است": who gives something pays it in. */
function giftPaidIn(listener: Listener, typed: string): string | undefined {
  const [present] = (paidIn.test(typed) && !isAskedIn(typed) && gift.exec(typed)) || [];
  if (!present) return;
  const reading = readFor(listener, typed);
  const [amount, ...others] = reading.amounts;
  const accounts = reading.pieces.filter((piece) => isAccount(reading, piece));
  const [account] = accounts.flatMap(({ named, parts }) =>
    [...named, ...parts].filter(({ kind }) => kind === 'account'),
  );
  return amount?.rials && others.length === 0 && account
    ? `${amount.rials / 10} تومان درآمد «${present}» به «${account.name}»`
    : undefined;
}

const moved =
  /^(?:لطفاً?\s)?(?:خرج|هزینه|خرید|پرداخت)(?:[ٔ\u200c]|\sی)*ی?\s(.+?)\s(?:را|رو)\s(?:از\s.+\s)?به\s(?:دسته(?:[ٔ\u200c]|\sی)*ی?\s)?(.+?)\s(?:منتقل|جابه[\s\u200c]?جا|ببر)\S*(?:\s(?:کن|شود|بشه)\S*)?\s*[.!]*$/u;
/** "خرج پیک موتوری دیروز را از سایر هزینه‌ها به رفت‌وآمد منتقل کنید" */
function movedTo(listener: Listener, typed: string): string | undefined {
  const [, thing, place] = (!isAskedIn(typed) && moved.exec(typed)) || [];
  return thing && orderedChange(listener, `دسته ${thing} را به ${place} تغییر بده`);
}

const everyTime =
  /(?<!\p{L})(?:هر (?:ماه|هفته|سال|روز)|ماهانه|ماهیانه)(?!\p{L}).*(?:ثبت|نوشته|یادداشت)\s?(?:شود|بشه|کن|بکن)/u;
/** "از این پس هر ماه دو میلیون پول توجیبی هستی ثبت شود" is no expense of today. */
function repeated(_: Listener, typed: string): string | undefined {
  const said = !isAskedIn(typed) && everyTime.test(typed) ? meantBy(typed, []) : undefined;
  return said?.form === 'd.repeat' ? inPlainWords(said) : undefined;
}

const instalment =
  /^(?:لطفاً? )?(?:بنده |من )?(?:(امروز|دیروز|پریروز) )?قسط (?:ماه |این ماه )?(.+?) (?:را|رو)\s(?:.*\s)?(?:(?:پرداخت )?کرد|پرداخت|داد)(?:م|یم|ند|ه[\s\u200c]?(?:ام|ایم|اند))\.$/u;
/** "قسط وام خودرو را پرداخت کردیم." tells so: who asks writes no full stop. */
function instalmentPaid(_: Listener, typed: string): string | undefined {
  const [, day, name] = instalment.exec(typed) ?? [];
  return name && ['ثبت قسط', `«${name}»`, day].filter(Boolean).join(' ');
}

const owingPart =
  /(?<!\p{L})از (?:قرض|بدهی)(?:[\s\u200c]?(?:ما|مان|مون))?(?: به)? (.+?)(?: بابت .+?)? (?:را|رو) (?:پرداخت|داد)(?: کرد)?(?:م|یم)(?!\p{L})/u;
/** "یک میلیون تومان از قرض مینا خانم را پرداختیم": who pays owes it. */
function paidOff(listener: Listener, typed: string): string | undefined {
  const [, who] = (!isAskedIn(typed) && owingPart.exec(typed)) || [];
  const [amount, ...others] = who ? readFor(listener, typed).amounts : [];
  return amount?.rials && others.length === 0 ? `${amount.rials / 10} تومان بازپرداخت به «${who}»` : undefined;
}

/** "بابت ایزوگام پشت‌بام چقدر باید بپردازند و کی؟" */
function chargeAsked({ basis }: Listener, typed: string): string | undefined {
  const isAsked = isAskedIn(typed) && /(?<!\p{L})(?:باید|کی|چه (?:روز|تاریخ|زمان)|موعد|سررسید)/u.test(typed);
  const charge = isAsked ? chargeCalled(basis, typed) : undefined;
  return charge && `شارژ «${charge.title}» کی و چقدر است؟`;
}

const ways = [
  paidOff,
  chargeAsked,
  movedTo,
  repeated,
  instalmentPaid,
  giftPaidIn,
  orderedChange,
  clearedCheque,
  countedCash,
  filedIn,
  lentByParents,
];

/** Undefined for any other sentence. */
export function orderedIn(listener: Listener, typed: string): string | undefined {
  for (const way of ways) {
    const plain = way(listener, typed);
    if (plain) return plain;
  }
}
