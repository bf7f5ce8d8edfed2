// Prices of the market: now, at another time, how they moved since, and what a sum of money buys.
import { dayMs } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { formatJalaliDateShort, timeOfDay } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { quantityOf, type Thing } from './estate.ts';
import { meantBy } from './sums.ts';
import { type Asked, type Tell, told } from './told.ts';

const source = 'get_market_prices';

const unitOf = ({ t }: Basis, { unit }: Thing) => (unit === 'gram' ? t('هر گرم ', 'a gram of ', 'غرام ') : '');

const percentSince = ({ priceAt }: Thing, from: number, now: number): number | undefined => {
  const [before, present] = [priceAt(from), priceAt(now)];
  return before && present ? (present / before - 1) * 100 : undefined;
};

/** Below that nothing happened, in percent. */
const least = 0.05;

/** "۲٪ گران شده" */
function moved({ t, language }: Basis, percent: number): string {
  const part = formatPercent(Math.abs(percent), language, 1);
  if (Math.abs(percent) < least) return t('تقریباً تغییری نکرده', 'hardly moved', 'لم يتغير تقريبًا');
  return percent >= 0
    ? t(`${part} گران شده`, `rose by ${part}`, `ارتفع ${part}`)
    : t(`${part} ارزان شده`, `fell by ${part}`, `انخفض ${part}`);
}

export const price: Tell = ({ basis, things, frame }) => {
  const { t, money, now } = basis;
  const traded = things.filter(({ isTraded }) => isTraded);
  const { time } = frame;
  if (traded.length === 0 || (time && +time.from >= now)) return;
  const at = time ? Math.min(+time.to, now) - 1 : now;
  const texts = traded.flatMap((thing) => {
    const own = thing.priceAt(at);
    const change = percentSince(thing, at - dayMs, at);
    if (!own) return [];
    const [sum, of] = [money.ofRials(own), unitOf(basis, thing)];
    if (time)
      return t(
        `${of}«${thing.name}» ${time.name} ${sum} بود.`,
        `${time.name}: ${of}“${thing.name}” cost ${sum}.`,
        `${time.name}: كان سعر ${of}«${thing.name}» ${sum}.`,
      );
    const day = change === undefined ? '' : moved(basis, change);
    return t(
      `${of}«${thing.name}» الان ${sum} است؛ نسبت به دیروز ${day}.`,
      `Now ${of}“${thing.name}” costs ${sum}; since yesterday it ${day}.`,
      `سعر ${of}«${thing.name}» الآن ${sum}؛ ومنذ أمس ${day}.`,
    );
  });
  return texts.length > 0 ? told(texts.join(' '), [], source) : undefined;
};

/** Since the time that was named, and without one since yesterday and in a month. */
export function changeText(basis: Basis, thing: Thing, from?: number): string | undefined {
  const { t, money, now, language } = basis;
  const present = thing.priceAt(now);
  if (!present) return;
  if (from !== undefined) {
    const [before, percent] = [thing.priceAt(from), percentSince(thing, from, now)];
    if (!before || percent === undefined) return;
    const day = formatJalaliDateShort(from, now, language);
    const [was, is] = [money.ofRials(before), money.ofRials(present)];
    return t(
      `«${thing.name}» از ${day} تا حالا ${moved(basis, percent)}: از ${was} به ${is}.`,
      `Since ${day} “${thing.name}” ${moved(basis, percent)}: from ${was} to ${is}.`,
      `منذ ${day} «${thing.name}» ${moved(basis, percent)}: من ${was} إلى ${is}.`,
    );
  }
  const [day, month, year] = [1, 30, 365].map((days) =>
    moved(basis, percentSince(thing, now - days * dayMs, now) ?? 0),
  );
  return t(
    `«${thing.name}» نسبت به دیروز ${day}، در یک ماه ${month} و در یک سال ${year}؛ الان ${money.ofRials(present)} است.`,
    `“${thing.name}” ${day} since yesterday, ${month} in a month and ${year} in a year. It costs ${money.ofRials(present)} now.`,
    `«${thing.name}» منذ أمس ${day}، وخلال شهر ${month}، وخلال سنة ${year}؛ سعره الآن ${money.ofRials(present)}.`,
  );
}

export const change: Tell = ({ basis, things, frame }: Asked) => {
  const traded = things.filter(({ isTraded }) => isTraded);
  const { time } = frame;
  if (time && +time.from >= basis.now) return;
  const texts = traded.flatMap((thing) => changeText(basis, thing, time && +time.from) ?? []);
  return texts.length > 0 ? told(texts.join(' '), [], source) : undefined;
};

/** "با ۵۰ تومن چند گرم طلا میدن", "۱۰۰ دلار چند میشه". */
export const buys: Tell = ({ basis, things, frame }) => {
  const { t, money, now } = basis;
  const [thing, ...others] = things;
  const present = thing?.priceAt(now);
  if (!thing || !present || others.length > 0 || frame.time) return;
  const [rials, ...more] = meantBy(frame, () => present);
  if (!rials || more.length > 0) return;
  const much = quantityOf(basis, thing, rials / present);
  return told(
    t(
      `با ${money.ofRials(rials)} الان ${much} «${thing.name}» می‌شود خرید.`,
      `${money.ofRials(rials)} buys ${much} of “${thing.name}” now.`,
      `يشتري ${money.ofRials(rials)} الآن ${much} من «${thing.name}».`,
    ),
    [],
    source,
  );
};

export const premium: Tell = ({ basis, things }) => {
  const { t, money, now } = basis;
  const [thing] = things.filter(({ isTraded }) => isTraded);
  const present = thing?.priceAt(now);
  if (!thing || !present) return;
  return told(
    t(
      `حباب «${thing.name}» را حساب نمی‌کنم؛ قیمتش الان ${money.ofRials(present)} است.`,
      `I do not work out the premium of “${thing.name}”. It costs ${money.ofRials(present)} now.`,
      `لا أحسب فقاعة سعر «${thing.name}»؛ سعره الآن ${money.ofRials(present)}.`,
    ),
    [],
    source,
  );
};

/** "بفروشم یا نگه دارم": nobody knows what comes; what was can be told. */
export const opinion: Tell = ({ basis, things }) => {
  const { t, money } = basis;
  if (things.length === 0) return;
  const lines = things.flatMap((thing) => {
    const held =
      thing.quantity > 0 && thing.worth !== null
        ? t(
            `«${thing.name}»ی که داری ${money.ofRials(thing.worth)} می‌ارزد.`,
            `What you hold of “${thing.name}” is worth ${money.ofRials(thing.worth)}.`,
            `ما لديك من «${thing.name}» يساوي ${money.ofRials(thing.worth)}.`,
          )
        : '';
    const course = thing.isTraded ? changeText(basis, thing) : gained(basis, thing);
    return [course, held].filter(Boolean).join(' ');
  });
  const head = t(
    'کسی از قیمت فردا خبر ندارد، برای همین نمی‌گویم بخری یا بفروشی. این را می‌دانم:',
    'Nobody knows tomorrow’s prices, so I cannot tell you to buy or to sell. This is what I know:',
    'لا أحد يعرف أسعار الغد، لذلك لا أنصحك بالشراء أو البيع. هذا ما أعرفه:',
  );
  return told([head, ...lines].join('\n\n'), things, source);
};

function gained({ t, money, language }: Basis, { name, gain, percent }: Thing): string {
  if (gain === null) return '';
  const [sum, part] = [money.ofRials(gain, { signed: true }), formatPercent(Math.abs(percent ?? 0), language)];
  return t(
    `«${name}» از خرید تا حالا ${sum} تغییر کرده (${part}).`,
    `“${name}” changed by ${sum} since you bought it (${part}).`,
    `تغيّر «${name}» منذ الشراء بمقدار ${sum} (${part}).`,
  );
}

/** "این قیمت مال چه ساعتیه" */
export const priceTime: Tell = ({ basis, things }) => {
  const { t, money, now } = basis;
  const [thing] = things.filter(({ isTraded }) => isTraded);
  const present = thing?.priceAt(now);
  if (!thing || !present) return;
  const [hour, sum] = [timeOfDay(now), money.ofRials(present)];
  return told(
    t(
      `مال همین حالاست، ساعت ${hour}: «${thing.name}» ${sum}. قیمت‌ها لحظه‌ای به‌روز می‌شوند.`,
      `It is that of this moment, ${hour}: “${thing.name}” ${sum}. Prices are kept up to date.`,
      `هو سعر هذه اللحظة، الساعة ${hour}: «${thing.name}» ${sum}. تُحدَّث الأسعار باستمرار.`,
    ),
    [],
    source,
  );
};

/** "دلار چقدر مونده تا ۱۶۰" */
export const distance: Tell = ({ basis, things, frame }) => {
  const { t, money, now, language } = basis;
  const [thing, ...others] = things;
  const present = thing?.priceAt(now);
  const [level, ...more] = present ? meantBy(frame, () => present) : [];
  if (!thing || !present || !level || others.length + more.length > 0) return;
  const [rest, is, part] = [
    money.ofRials(Math.abs(level - present)),
    money.ofRials(present),
    formatPercent(Math.abs(level / present - 1) * 100, language, 1),
  ];
  return told(
    level >= present
      ? t(
          `${rest} (${part}) مانده؛ «${thing.name}» الان ${is} است.`,
          `${rest} (${part}) to go: “${thing.name}” costs ${is} now.`,
          `بقي ${rest} (${part})؛ «${thing.name}» الآن ${is}.`,
        )
      : t(
          `از آن گذشته؛ «${thing.name}» الان ${is} است، ${rest} بالاتر.`,
          `It is past that: “${thing.name}” costs ${is} now, ${rest} more.`,
          `تجاوزه؛ «${thing.name}» الآن ${is}، أي أعلى بـ${rest}.`,
        ),
    [],
    source,
  );
};

/** In the bazaar gold of 17 carats is counted by it, in Iraq that of 18. */
const ofMithqal = { iran: { grams: 4.6083, fineness: 705 / 750 }, iraq: { grams: 5, fineness: 1 } };

export const mithqal: Tell = ({ basis, things, frame }) => {
  const { t, money, now } = basis;
  const [thing] = things.filter(({ unit }) => unit === 'gram');
  const present = thing?.priceAt(now);
  if (!thing || !present) return;
  const { grams, fineness } = /المثقال|بيش|شكد|غرام/u.test(frame.reading.text) ? ofMithqal.iraq : ofMithqal.iran;
  const [gram, all] = [present, present * grams * fineness].map((rials) =>
    money.ofRials(Math.round(rials / 1e5) * 1e5),
  );
  return told(
    t(
      `هر مثقال حدود ${all}؛ هر گرم «${thing.name}» ${gram} است.`,
      `A mithqal is about ${all}; a gram of “${thing.name}” costs ${gram}.`,
      `المثقال نحو ${all}؛ وغرام «${thing.name}» بـ${gram}.`,
    ),
    [],
    source,
  );
};

const monthMs = 30.44 * dayMs;

/** "ماهی ۲ گرم بخرم آخر سال چند گرم میشیم" */
export const grows: Tell = ({ basis, things, frame }) => {
  const { t, now } = basis;
  const [thing, ...others] = things;
  const [time] = frame.reading.times.filter(({ period }) => +period.to > now);
  const count = frame.counts.find(({ unit }) => unit !== '')?.value;
  if (!thing || !count || !time || others.length > 0) return;
  const months = Math.round((+time.period.to - now) / monthMs);
  const [all, held, each] = [thing.quantity + months * count, thing.quantity, count].map((one) =>
    quantityOf(basis, thing, one),
  );
  return told(
    t(
      `${all}: الان ${held} داری و در ${months} ماه، هر ماه ${each} اضافه می‌شود.`,
      `${all}: you hold ${held} now, and ${months} months add ${each} each.`,
      `${all}: لديك الآن ${held}، وتضيف ${months} أشهر ${each} كل شهر.`,
    ),
    things,
  );
};
