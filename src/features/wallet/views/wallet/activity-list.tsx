// Every movement of coins, the newest first.
import { useAtomValue, useSetAtom } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { SteppedList } from '#core/ui/lists/show-more.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyNotice, NoAnswer } from '#core/ui/messages/state-panels.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { type Activity, activityProvider, useCoins } from '../../store/wallet.ts';

/**
 * Lists the wallet's movements under a heading that stands there in every state. Movements reads
 * activityProvider and chooses between an error with retry, a skeleton, an empty notice and the
 * list. Each row takes its icon and tile colours from lookOf and writes its amount with a sign.
 * Nothing here sorts: the rows keep the order in which the provider gives them.
 */
export function ActivityList() {
  const t = useTexts();
  return (
    <section>
      <SectionHeading
        detail={t(
          'هر واریزِ وارنوکوین، به ترتیبِ زمان.',
          'Every VarnuCoin you received, in order of time.',
          'كل ما وصلك من وارنوكوين، بترتيب الوقت.',
        )}
        title={t('گردش کیف پول', 'Wallet activity', 'حركة المحفظة')}
      />
      <Movements />
    </section>
  );
}

function Movements() {
  const t = useTexts();
  const { value: movements, error } = useAtomValue(activityProvider);
  const renew = useSetAtom(activityProvider);
  // Only a missing value leads to the error or the skeleton; movements that are held stay visible
  // even beside an error.
  if (!movements) {
    return error ? <NoAnswer error={error} onRetry={() => void renew('now')} /> : <LoadingSkeleton padding="none" />;
  }
  if (movements.length === 0) {
    return (
      <EmptyNotice
        message={t(
          'اعتباری که به دست می‌آوری اینجا نشان داده می‌شود.',
          'The credit you earn shows up here.',
          'يظهر هنا ما تكسبه من رصيد.',
        )}
        title={t('گردشی ثبت نشده', 'No activity yet', 'لا توجد حركة بعد')}
      />
    );
  }
  // Keys count from the end: of 5 movements the first has key 5 and the last key 1. When a new one
  // comes in front it gets key 6 and the others keep theirs, so React keeps their rows. This holds
  // as long as movements are added at the front only.
  return (
    <AppCard padding="px-14" raised={false}>
      <SteppedList
        collapsedCount={20}
        itemBuilder={(index) => <Movement key={movements.length - index} movement={movements[index]!} />}
        itemCount={movements.length}
      />
    </AppCard>
  );
}

/**
 * The reason is asked before the sign, so a 'padash' of 500 gets the gold tile, while its figure
 * in the row is still coloured by the sign. For other reasons 500 gives the success look, and 0 or
 * -500 the danger look.
 */
const lookOf = ({ mablagh, babat }: Activity): { icon: IconName; look: string } => {
  if (babat === 'padash') return { icon: 'emoji_events', look: 'bg-gold-soft text-gold' };
  return mablagh > 0
    ? { icon: 'north_east', look: 'bg-success-soft text-success' }
    : { icon: 'south_west', look: 'bg-danger-soft text-danger' };
};

function Movement({ movement }: { movement: Activity }) {
  const { mablagh, babat, sharh } = movement;
  const t = useTexts();
  const coins = useCoins();
  const { icon, look } = lookOf(movement);
  // False for other reasons, so it drops out of the title and the second line. The title is sharh,
  // else this word, else the invite text; the word moves to the second line only when sharh has
  // taken the title.
  const kind = babat === 'padash' && t('پاداش', 'Reward', 'مكافأة');
  return (
    <div className="capped-growth flex flex-wrap items-center gap-x-12 border-border not-last:border-b py-12">
      <span className={`grid size-36 shrink-0 place-items-center rounded-12 ${look}`}>
        <Icon name={icon} size={18} />
      </span>
      <span className="min-w-0 grow basis-[5rem]">
        <span className="block text-body font-bold">
          {sharh || kind || t('اعتبار دعوت', 'Invite credit', 'رصيد الدعوات')}
        </span>
        {sharh && kind && <span className="text-caption text-gold">{kind}</span>}
      </span>
      <bdi className={`ms-auto text-body font-bold ${mablagh > 0 ? 'text-success' : 'text-danger'}`}>
        {coins(mablagh, { signed: true })}
      </bdi>
    </div>
  );
}
