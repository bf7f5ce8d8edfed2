// How the person stands in the groups, as a widget of the phone shows it: in the household's own unit, like those beside it.
import { toneOfSign } from '#core/model/glance.ts';
import { moneyProvider } from '#core/money/index.ts';
import type { GlanceOf } from '#core/navigation/index.ts';
import { textsProvider } from '#core/state/language.ts';
import { groupById, groupsProvider, openShareCountProvider, summaryProvider } from '../../store/groups.ts';
import { dongText, owedToYouText, unpaidSharesText, youOweText } from '../texts.ts';

/**
 * Works outside React: every value is read through get, with the text and money providers in place
 * of the hooks used by the views.
 */
export const groupsGlance: GlanceOf = (get, { size }) => {
  const { value: summary, error } = get(summaryProvider);
  // Both the summary and the groups must be there, since the rows take their titles from the
  // groups. Null stands for a failed summary, undefined for one or the other still missing.
  if (!summary || !get(groupsProvider).value) return error ? null : undefined;
  const [t, write, openShares] = [get(textsProvider), get(moneyProvider).ofRials, get(openShareCountProvider)];
  // A net of -300 is written as 300 under the "you owe" label, while 0 falls to the other label.
  // The small size drops the rows of the groups but keeps both totals. A group that is not found,
  // or has no title, gets a dash.
  const { net, totalBestankarMablagh: owed, totalBedehkarMablagh: owing, groups } = summary;
  return {
    title: dongText(t),
    hero: { label: net < 0 ? youOweText(t) : owedToYouText(t), value: write(Math.abs(net)), tone: toneOfSign(net) },
    rows: [
      { label: owedToYouText(t), value: write(owed), tone: 'good' },
      { label: youOweText(t), value: write(owing), tone: 'bad' },
      ...(size === 'small' ? [] : groups).map((group) => ({
        label: get(groupById(group.dongId))?.title || '—',
        value: write(Math.abs(group.net)),
        tone: toneOfSign(group.net),
      })),
    ],
    footer: openShares > 0 ? unpaidSharesText(t, openShares) : undefined,
    section: 'dong',
  };
};
