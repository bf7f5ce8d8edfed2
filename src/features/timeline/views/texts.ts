/*
 * Holds the wordings of the timeline views in Persian, English and Arabic, the order in which the
 * text function takes them.
 */
import type { Texts } from '#core/model/language.ts';

export const timelineTitle = (t: Texts) => t('خط زمان مالی', 'Financial timeline', 'الخط الزمني المالي');
export const rangeText = (t: Texts, years: number) =>
  t(`${years} سال آینده`, years === 1 ? 'Next year' : `Next ${years} years`, `السنوات القادمة: ${years}`);
/**
 * Expects the count without its sign: the event row passes 30 for a shift of -30.
 */
export const daysEarlierText = (t: Texts, days: number) =>
  t(`${days} روز زودتر`, `${days} days earlier`, `أبكر بـ ${days} يومًا`);
export const daysLaterText = (t: Texts, days: number) =>
  t(`${days} روز دیرتر`, `${days} days later`, `متأخر بـ ${days} يومًا`);
