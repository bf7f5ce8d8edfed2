// The way to the report card from other pages, with what this month has brought so far.
import { useAtomValue } from 'jotai';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { HeroCard } from '#core/ui/cards/accent-surfaces.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { groupColor } from '#features/stories/index.ts';
import { reportMonthsProvider, reportOf } from '../store/report.ts';
import { reportCardTitle } from './texts.ts';

/**
 * A card that is useful before its data is: it shows a general invitation at once and replaces it
 * with the month's summary when the report arrives. Rendering it is also what asks for the report
 * of the present month.
 */
export function ReportCardEntryCard() {
  const t = useTexts();
  const color = groupColor('karnameh', useColors());
  // The present month comes first and is never filtered out of the list, which is why the
  // assertion below holds. A change to that filter or order would break this card.
  const [present] = useAtomValue(reportMonthsProvider);
  // Without a value yet, or with an empty summary, the invitation is shown; the || below covers
  // both cases, where ?? would leave a blank line for an empty summary.
  const { value } = useAtomValue(reportOf(present!));
  return (
    <HeroCard onPress={() => void pushRoute('/app/eshterak/karnameh')} seedColor={color}>
      <span className="capped-growth flex items-center gap-12">
        <Icon name="emoji_events" size={26} />
        <span className="flex whole-words flex-col gap-2">
          <span className="text-body-large font-extrabold">{reportCardTitle(t)}</span>
          <span className="text-caption opacity-86">
            {value?.summary ||
              t(
                'ببین وارنو این ماه چه کارهایی برات انجام داد',
                'See what Varnu did for you this month',
                'شاهد ما فعله وارنو لك هذا الشهر',
              )}
          </span>
        </span>
        <Icon name="chevron_right" size={20} />
      </span>
    </HeroCard>
  );
}
