// When an alert rings. A new one begins with the value of its moment: what is true already is no news.
import { hasMoved, isPast, isRelative } from '#core/model/alerts/condition.ts';
import { alertSourceOf } from '#core/model/alerts/sources.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { yearMonthOf } from '#core/model/jalali.ts';
import { amountText, readAmount } from '#core/model/money.ts';
import type { Hoshdar } from '#core/model/records/hoshdar.ts';

const triggered = 'shellik_shode';
const ready = 'amade';
const isoText = (at: number) => new Date(at).toISOString();

const withValue = (alert: Hoshdar, value: number, at: number): Hoshdar => ({
  ...alert,
  akharinMeghdar: amountText(value),
  akharinMeghdarAt: isoText(at),
});
const withBase = (alert: Hoshdar, value: number, at: number): Hoshdar => ({
  ...alert,
  meghdarPaye: amountText(value),
  meghdarPayeAt: isoText(at),
});

export function begun(alert: Hoshdar, value: number, at: number): Hoshdar {
  const isMet = !isRelative(alert.shart) && isPast(alert.shart, value, readAmount(alert.astane));
  return withBase(withValue({ ...alert, vaziat: isMet ? triggered : ready }, value, at), value, at);
}

/** Nobody can say how it stands; once somebody can, it begins anew. */
export const withoutValue = (alert: Hoshdar): Hoshdar => ({
  ...alert,
  vaziat: ready,
  akharinMeghdar: '0',
  akharinMeghdarAt: null,
  meghdarPayeAt: null,
});

export interface Judgement {
  readonly alert: Hoshdar;
  readonly rings: boolean;
}

/** @param value undefined while nobody can say, and for good once the watched thing is gone */
export function judge(alert: Hoshdar, value: number | undefined, at: number): Judgement {
  if (value === undefined) return silent(alert.vaziat === triggered ? withoutValue(alert) : alert);
  if (!alert.meghdarPayeAt) return { alert: begun(alert, value, at), rings: false };
  const judged = (isRelative(alert.shart) ? judgeChange : judgeLevel)(alert, value, at);
  const isNews = judged.rings || judged.alert.vaziat !== alert.vaziat || hasValueMoved(alert, value, at);
  return isNews ? { ...judged, alert: withValue(judged.alert, value, at) } : judged;
}

const hourMs = 3_600_000;

/** Every look at a price finds another one, and every change of a record travels to all phones. */
function hasValueMoved({ manba, akharinMeghdar, akharinMeghdarAt }: Hoshdar, value: number, at: number): boolean {
  const last = readAmount(akharinMeghdar);
  if (!akharinMeghdarAt || amountText(value) === akharinMeghdar) return !akharinMeghdarAt;
  const isMuch = Math.abs(value - last) * 200 >= Math.abs(last);
  return !alertSourceOf(manba).trembles || isMuch || at - Date.parse(akharinMeghdarAt) >= hourMs;
}

const ring = (alert: Hoshdar, at: number): Judgement => ({
  rings: true,
  alert: {
    ...alert,
    vaziat: triggered,
    akharinShellikAt: isoText(at),
    tedadShellik: alert.tedadShellik + 1,
    faal: alert.tekrar !== 'yek_bar',
  },
});
const silent = (alert: Hoshdar, vaziat = alert.vaziat): Judgement => ({ rings: false, alert: { ...alert, vaziat } });

/** What was told before the alert was set anew counts for nothing. */
const lastTold = ({ akharinShellikAt, meghdarPayeAt }: Hoshdar) =>
  akharinShellikAt && Date.parse(akharinShellikAt) >= Date.parse(meghdarPayeAt!) ? akharinShellikAt : null;

/** What is repeated daily is told once a day, however often it comes and goes. */
function wasToldToday(alert: Hoshdar, at: number): boolean {
  const told = lastTold(alert);
  return alert.tekrar === 'roozane' && told !== null && dayNumber(told) === dayNumber(at);
}

/** At this hour it is told that what was true yesterday still is. */
const hour = 9;

function judgeLevel(alert: Hoshdar, value: number, at: number): Judgement {
  const { shart, manba, tekrar, vaziat, meghdarPayeAt } = alert;
  const threshold = readAmount(alert.astane);
  const isAnew = beginsAnew(alert, alert.akharinMeghdarAt, at);
  // A month begins with nothing: having spent little is no news then.
  const isLow = shart === 'kamtar';
  const wasMet = vaziat === triggered && (isLow || !isAnew);
  if (!isPast(shart, value, threshold)) {
    // A price trembles around its threshold: it is back when it is one percent away.
    const isBack = !alertSourceOf(manba).trembles || Math.abs(value - threshold) * 100 >= Math.abs(threshold);
    return silent(alert, wasMet && !isBack ? triggered : ready);
  }
  if (!wasMet) return (isLow && isAnew) || wasToldToday(alert, at) ? silent(alert, triggered) : ring(alert, at);
  const isNextDay = dayNumber(lastTold(alert) ?? meghdarPayeAt!) < dayNumber(at) && new Date(at).getHours() >= hour;
  return tekrar === 'roozane' && isNextDay ? ring(alert, at) : silent(alert);
}

function judgeChange(alert: Hoshdar, value: number, at: number): Judgement {
  const { shart, meghdarPaye, meghdarPayeAt } = alert;
  const base = readAmount(meghdarPaye);
  // From nothing, everything is infinitely more.
  if (beginsAnew(alert, meghdarPayeAt, at) || (base === 0 && value !== 0))
    return silent(withBase(alert, value, at), ready);
  if (hasMoved(shart, value, base, readAmount(alert.astane)) && !wasToldToday(alert, at)) {
    return ring(withBase(alert, value, at), at);
  }
  // It stays met until the value turns back from where it rang.
  const hasTurned = shart === 'oft' ? value > base : value < base;
  return silent(alert, hasTurned ? ready : alert.vaziat);
}

/** A new month has begun since it was looked at, and what is watched is counted by months. */
const beginsAnew = ({ manba }: Hoshdar, looked: string | null, at: number): boolean =>
  alertSourceOf(manba).isMonthly === true && looked !== null && monthNumber(looked) !== monthNumber(at);

function monthNumber(when: string | number): number {
  const { year, month } = yearMonthOf(when);
  return year * 12 + month;
}
