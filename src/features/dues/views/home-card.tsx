// What falls due in the next days, on home.
import { useAtomValue } from 'jotai';
import { upcomingDuesProvider } from '#core/live/upcoming-dues.ts';
import { isOverdue } from '#core/model/due.ts';
import { type HomeCardProps, pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { duesWithin } from '../logic/coming-dues.ts';
import { windowOf, windowText } from '../logic/home-card.ts';
import { keyed } from '../logic/keyed-dues.ts';
import { DueEntryLine } from './due-row.tsx';
import { nothingDueText, overdueCountText, unknownText } from './texts.ts';

const rows = { small: 2, medium: 4, large: 4 } as const;

export function DuesHomeCard({ card }: HomeCardProps) {
  const t = useTexts();
  const today = useAtomValue(todayProvider);
  const { dues, state } = useAtomValue(upcomingDuesProvider);
  const near = duesWithin(dues, windowOf(card), today);
  if (state === 'loading' && near.length === 0) return <SkeletonBar height={rows[card.size] * 44} radius={16} />;
  const late = near.filter((due) => isOverdue(due, today)).length;
  const shown = near.slice(0, rows[card.size]);
  return (
    <AppCard onPress={() => void pushRoute('/app/calendar')}>
      <div className="flex flex-col gap-10">
        <p className="flex flex-wrap justify-between gap-x-8 text-caption text-text-muted">
          {windowText(t, windowOf(card))}
          {late > 0 && <span className="font-bold text-danger">{overdueCountText(t, late)}</span>}
        </p>
        {keyed(shown).map(({ key, due }) => (
          <DueEntryLine due={due} key={key} />
        ))}
        {near.length > shown.length && (
          <span className="text-label font-bold text-primary">
            {t(`دیدنِ همه (${near.length})`, `See all (${near.length})`, `عرض الكل (${near.length})`)}
          </span>
        )}
        {near.length === 0 && <NothingDue isKnown={state === 'known'} />}
      </div>
    </AppCard>
  );
}

function NothingDue({ isKnown }: { isKnown: boolean }) {
  const t = useTexts();
  return (
    <span className="flex items-center gap-8 text-body text-text-muted">
      <Icon
        className={isKnown ? 'text-success' : 'text-warning'}
        name={isKnown ? 'event_available' : 'error_outline'}
        size={18}
      />
      {isKnown ? nothingDueText(t) : unknownText(t)}
    </span>
  );
}
