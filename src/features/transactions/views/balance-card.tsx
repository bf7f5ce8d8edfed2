// What all accounts hold together, which a person among others can cover. The large card can be turned: its back tells
// what this month brought and cost.
import { useAtom, useAtomValue } from 'jotai';
import { type ReactNode, useEffect, useRef } from 'react';
import { Button } from 'react-aria-components/Button';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { jalaliMonthName, toJalali } from '#core/model/jalali.ts';
import { hideBalanceProvider, KeyFigure, useMoney } from '#core/money/index.ts';
import type { HomeCardProps } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { optionsText } from '#core/ui/cards/card-options-button.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { SwipeSwitcher } from '#core/ui/motion/switchers.tsx';
import { reducesMotion, tick } from '#core/ui/theme/motion.ts';
import { isTotalPartialProvider, totalBalanceProvider, totalLoadingProvider } from '#features/accounts/index.ts';
import { isBalanceTurnedProvider, monthTotalsProvider, wasTurnHintSeenProvider } from '../store/balance-card.ts';

/**
 * A large card holds both sides at once and turns between them; any other size gets the front
 * alone. Which side is up lives in an atom, not in this component, so it outlasts an unmount.
 */
export function BalanceHomeCard({ card, openOptions }: HomeCardProps) {
  const [isTurned, setTurned] = useAtom(isBalanceTurnedProvider);
  const canTurn = card.size === 'large';
  const hinted = useTurnHint(canTurn);
  // Both swipe directions and the button that fills each side call this, so each of them simply
  // flips the card to its other side.
  const turn = () => {
    tick();
    setTurned(!isTurned);
  };
  // The turned state is left as it is here, though the front is what shows. The hooks above have
  // already run, so a change of size does not alter their order.
  if (!canTurn) {
    return (
      <Side>
        <Front openOptions={openOptions} />
      </Side>
    );
  }
  // Both sides lie in the same grid cell, so the card is as high as the taller one and does not
  // jump when turned. The back is rotated by 180 degrees in itself; with the 180 of the turned
  // card that makes 360, so its text faces the reader and is not mirrored.
  return (
    <SwipeSwitcher onSwipeLeft={turn} onSwipeRight={turn}>
      <div className="perspective-[52rem]">
        <div
          className={`grid grid-cols-1 transition-transform duration-460 ease-in-out transform-3d motion-reduce:transition-none ${isTurned ? 'rotate-y-180' : ''}`}
          ref={hinted}
        >
          <Side isAway={isTurned} onTurn={turn}>
            <Front openOptions={openOptions} />
            <Places current={0} />
          </Side>
          <Side className="rotate-y-180" isAway={!isTurned} onTurn={turn}>
            <Back />
            <Places current={1} />
          </Side>
        </div>
      </div>
    </SwipeSwitcher>
  );
}

/** Once on each device the card turns a little and back, so that somebody finds out. */
function useTurnHint(canTurn: boolean) {
  // Has to sit on the element that is rotated, not on the one with the perspective, or the tilt
  // would have no depth.
  const card = useRef<HTMLDivElement>(null);
  const [wasSeen, setSeen] = useAtom(wasTurnHintSeenProvider);
  useEffect(() => {
    // With reduced motion it returns before the hint is marked as seen, so the hint is not used up
    // and can still play once motion is allowed. The same holds for a card that is not large.
    if (!canTurn || wasSeen || reducesMotion()) return;
    // Marked before the animation starts, not after it, so leaving the page halfway does not bring
    // the hint back. The change runs the effect again, which then stops at the check above;
    // without a cleanup function the running animation is not cut short.
    setSeen(true);
    const flat = { transform: 'rotateY(0)', easing: 'ease-out' };
    // The offset is a share of the duration: 340 of 760 ms, about 0.45. With the delay of 750 ms
    // the tilt peaks 1090 ms after the start and the card lies flat again at 1510 ms.
    const tilted = { transform: 'rotateY(21.6deg)', easing: 'ease-out', offset: 340 / 760 };
    // No fill is set, so once it ends the classes of the element decide its rotation again.
    card.current?.animate([flat, tilted, flat], { delay: 750, duration: 760 });
  }, [canTurn, wasSeen, setSeen]);
  return card;
}

interface SideProps {
  /** It is the one that cannot be seen now. */
  isAway?: boolean;
  className?: string;
  /**
   * Left out for a card that cannot turn; then no button is laid over the side.
   */
  onTurn?: () => void;
  children: ReactNode;
}

/**
 * The button that turns the card is a sibling of the content and not a wrapper around it, because
 * the front has buttons of its own and buttons must not be nested. The side that is turned away
 * still exists in the page; inert keeps focus, touches and screen readers out of it.
 */
function Side({ isAway = false, className = '', onTurn, children }: SideProps) {
  const t = useTexts();
  return (
    <section
      className={`relative rounded-24 bg-linear-to-bl from-hero-start to-hero-end p-20 text-on-hero shadow-raised backface-hidden [grid-area:1/1] ${className}`}
      inert={isAway}
    >
      {onTurn && (
        <Button
          aria-label={t('خلاصه‌ی مالی امروزت', 'Your financial summary today', 'ملخصك المالي اليوم')}
          className="absolute inset-0 rounded-24"
          onPress={onTurn}
        />
      )}
      <div className={`relative [--color-focus-ring:var(--color-on-hero)] ${onTurn ? 'stretched-button-content' : ''}`}>
        {children}
      </div>
    </section>
  );
}

/** Tells that there is another side. */
const Places = ({ current }: { current: 0 | 1 }) => (
  <span aria-hidden="true" className="absolute inset-x-0 -bottom-14 flex justify-center gap-6">
    {[0, 1].map((place) => (
      <span className={`size-6 rounded-full bg-current ${place === current ? '' : 'opacity-35'}`} key={place} />
    ))}
  </span>
);

/**
 * While the total loads, a skeleton takes the place of the figure and the note about missing
 * exchange rates is held back, since it describes a finished sum.
 */
function Front({ openOptions }: Pick<HomeCardProps, 'openOptions'>) {
  const t = useTexts();
  const total = useAtomValue(totalBalanceProvider);
  const loading = useAtomValue(totalLoadingProvider);
  const isPartial = useAtomValue(isTotalPartialProvider);
  const [hidden, setHidden] = useAtom(hideBalanceProvider);
  const text = useKnownSum()(total);
  const title = t('موجودی کل حساب‌ها', 'Total balance', 'إجمالي رصيد الحسابات');
  return (
    <>
      <div className="capped-growth flex items-center gap-4">
        <h2 className="min-w-0 grow text-label opacity-85">{title}</h2>
        <HeroButton
          icon={hidden ? 'visibility_off' : 'visibility'}
          label={
            hidden
              ? t('نمایش مبلغ', 'Show amounts', 'إظهار المبالغ')
              : t('پنهان کردن مبلغ', 'Hide amounts', 'إخفاء المبالغ')
          }
          onPress={() => setHidden(!hidden)}
        />
        <HeroButton icon="more_vert" label={optionsText(t, title)} onPress={openOptions} />
      </div>
      <div className="pt-8">{loading ? <Loading height={28} width={180} /> : <KeyFigure text={text} />}</div>
      {!loading && isPartial && (
        <p className="pt-8 text-label-small">
          {t(
            'بدون حساب‌های ارزی؛ نرخ ارز هنوز نرسیده',
            'Without accounts in foreign money: no exchange rate has arrived yet',
            'من دون الحسابات بالعملات الأجنبية؛ لم يصل سعر الصرف بعد',
          )}
        </p>
      )}
    </>
  );
}

/**
 * The name of the month follows todayProvider, so it moves on with the date. Totals that are
 * undefined are passed on as they are, and MonthFigure turns them into skeletons.
 */
function Back() {
  const t = useTexts();
  const language = useLanguage();
  const month = jalaliMonthName(toJalali(useAtomValue(todayProvider)).month, language);
  const totals = useAtomValue(monthTotalsProvider);
  return (
    <>
      <p className="flex items-center gap-6 text-label opacity-85">
        <Icon name="calendar_month" size={16} />
        {month}
      </p>
      {/* With large text each has a line of its own. */}
      <div className="grid grid-cols-[repeat(auto-fit,minmax(min(8rem,100%),1fr))] gap-12 pt-8">
        <MonthFigure
          icon="north_east"
          name={t(`درآمد ${month}`, `${month} income`, `دخل ${month}`)}
          rials={totals?.income}
        />
        <MonthFigure
          icon="south_west"
          name={t(`هزینه ${month}`, `${month} expenses`, `مصروف ${month}`)}
          rials={totals?.expense}
        />
      </div>
    </>
  );
}

/** Nothing is no sum while the household's records may still be elsewhere. */
function useKnownSum() {
  // A hook that gives a formatting function: it must be called at the top of a component, while
  // the function it returns may be used anywhere.
  const money = useMoney();
  const isKnown = useAtomValue(firstFetchProvider) === 'done';
  // Only zero is doubtful. Before the first fetch is done, 0 becomes a dash while 5000 is written
  // as money; afterwards 0 is written as money too. The type of the options is taken from ofRials,
  // so it cannot drift from it.
  return (rials: number, options?: Parameters<typeof money.ofRials>[1]) =>
    rials === 0 && !isKnown ? '—' : money.ofRials(rials, options);
}

/**
 * Undefined and 0 differ here: the first shows a skeleton, the second a figure or a dash.
 */
function MonthFigure({ icon, name, rials }: { icon: IconName; name: string; rials: number | undefined }) {
  // The 0 put in for a missing sum is never seen, because the skeleton is rendered instead. It
  // only lets the text be computed without a condition around the hook.
  const text = useKnownSum()(rials ?? 0, { compact: true });
  return (
    <div className="min-w-0">
      <p className="flex items-center gap-4 text-caption opacity-85">
        <Icon name={icon} size={14} />
        {name}
      </p>
      {rials === undefined ? <Loading height={20} width={100} /> : <KeyFigure of="card" text={text} />}
    </div>
  );
}

/**
 * Takes the size from its caller, since the total and the figures of the month differ in height.
 */
const Loading = (size: { height: number; width: number }) => (
  <div className="opacity-30">
    <SkeletonBar {...size} />
  </div>
);

/**
 * The touch area is 44 high, but the negative margins of 10 above and below leave 24 for the
 * layout, so the heading row stays low. The last button also reaches 10 into the padding, which
 * brings its icon nearer to the edge.
 */
const HeroButton = ({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => void }) => (
  <Button
    aria-label={label}
    className="-my-10 grid size-44 shrink-0 place-items-center rounded-full last:-me-10"
    onPress={onPress}
  >
    <Icon name={icon} size={20} />
  </Button>
);
