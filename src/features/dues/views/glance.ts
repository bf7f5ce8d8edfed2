// What falls due soon as a widget of the phone shows it.
import { upcomingDuesProvider } from '#core/live/upcoming-dues.ts';
import { type DueEntry, isOverdue, overdueText } from '#core/model/due.ts';
import { formatNumber } from '#core/model/format.ts';
import { withDay } from '#core/model/glance.ts';
import { formatJalaliDayMonth } from '#core/model/jalali.ts';
import { moneyProvider } from '#core/money/index.ts';
import type { GlanceOf } from '#core/navigation/index.ts';
import { localeControllerProvider, textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { overdueDebtsProvider } from '#features/debts/index.ts';
import { duesWithin } from '../logic/coming-dues.ts';
import { windowOf, windowText } from '../logic/home-card.ts';
import { dueName } from '../logic/kinds.ts';
import { lateDebtsText, nothingDueText, overdueCountText, unknownText } from './texts.ts';

/**
 * Builds a plain picture of texts and tones from the same dues and the same window as the card on
 * home. Everything is worded here in the present language, with the amounts already formatted.
 */
export const duesGlance: GlanceOf = (get, card) => {
  const { dues, state } = get(upcomingDuesProvider);
  // No picture at all is given until the dues have been read, rather than one that looks as if
  // nothing were due.
  if (state === 'loading') return;
  const [t, language, money] = [get(textsProvider), get(localeControllerProvider), get(moneyProvider)];
  const today = get(todayProvider);
  const near = duesWithin(dues, windowOf(card), today);
  // Late dues are part of `near`, so the large number includes them: two late and three to come
  // show 5.
  const late = near.filter((due) => isOverdue(due, today)).length;
  const lateDebts = get(overdueDebtsProvider)?.length ?? 0;
  // A count of zero leaves `false` behind, which the filter removes, so that no lone separator
  // appears in the footer.
  const lateTexts = [late > 0 && overdueCountText(t, late), lateDebts > 0 && lateDebtsText(t, lateDebts)].filter(
    Boolean,
  );
  // After a failed reading some dues may still be there, and they are shown, but nothing may be
  // called complete.
  const isKnown = state === 'known';
  // The phone shows it for days without asking: "tomorrow" would be wrong by then, a date is not.
  const dayOf = (due: DueEntry) => (isOverdue(due, today) ? overdueText(t) : formatJalaliDayMonth(due.date, language));
  // A due without an amount, or with 0, leaves its value empty. Only what comes in is signed.
  const amountOf = ({ amount, currencyId, flow, isEstimate }: DueEntry) =>
    amount ? `${isEstimate ? '≈ ' : ''}${money.own(amount, currencyId, { signed: flow === 'in' })}` : '';
  // The large number is left out when the list is not known and nothing is near, since a 0 would
  // read as good news. The footer puts doubt first, then what is late, and says that nothing is
  // due only when neither applies and no due is near. The tone is good only without dues and late
  // debts; late debts alone make it neutral.
  return {
    title: t('سررسیدهای نزدیک', 'Upcoming due dates', 'الاستحقاقات القريبة'),
    ...((isKnown || near.length > 0) && {
      hero: {
        label: windowText(t, windowOf(card)),
        value: formatNumber(near.length, { language }),
        tone: late > 0 ? 'bad' : near.length + lateDebts > 0 ? 'neutral' : 'good',
      },
    }),
    rows: near.map((due) => ({
      label: withDay(dueName(t, due), dayOf(due)),
      value: amountOf(due),
      tone: isOverdue(due, today) ? 'bad' : 'neutral',
    })),
    footer: !isKnown ? unknownText(t) : lateTexts.join(' · ') || (near.length === 0 ? nothingDueText(t) : undefined),
    section: 'calendar',
  };
};
