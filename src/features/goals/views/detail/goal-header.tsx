// The head of a goal's page: what is missing, how far it is, and what can be done.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { AskAssistantButton } from '#core/live/ask-assistant-button.tsx';
import { formatPercent } from '#core/model/format.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { isReached } from '#core/model/goals/value.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { words } from '#core/model/words.ts';
import { KeyFigure, useMoney } from '#core/money/index.ts';
import { Slot } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ProgressRing } from '#core/ui/charts/progress-ring.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { HeroHeader } from '#core/ui/pages/hero-header.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { withAlpha } from '#core/ui/theme/color.ts';
import { goalValueOf } from '../../store/goals.ts';
import { useQuantities } from '../../store/quantities.ts';
import { goalColor } from '../goal-colors.ts';
import { goalIcon } from '../goal-icons.ts';
import { noticeableGap, SavedOfTarget } from '../list/goal-card.tsx';
import { openDeposit, openGoalForm } from '../open.tsx';
import { depositText, noPriceText, reachedText, statusText } from '../texts.ts';
import { changeStatus, showGoalActions } from './goal-actions.ts';
import { showReachedSheet } from './reached-sheet.tsx';

/**
 * Draws the goal's title and figures on a coloured ground, and below them the buttons that fit its
 * status: actions for an open goal, reopening for any other. The figures and the buttons read the
 * same goalValueOf atom, so the ring and the reached button change together. Nothing is stored
 * from here directly: the buttons open sheets and forms or call changeStatus.
 */
export function GoalHeader({ goal }: { goal: Hadaf }) {
  const colors = useColors();
  // The colour depends on today as well as on the goal, so it can change when the day does. The
  // result is a name that is looked up in the theme's colours.
  const color = goalColor(goal, useAtomValue(todayProvider));
  return (
    <HeroHeader
      actions={<AskAssistantButton entityId={goal.id} label={goal.onvan} scope="hadaf" />}
      accent={colors[color]}
      fallbackRoute="/app/hadaf"
      title={
        <span className="flex items-center gap-8">
          <Icon className="shrink-0" name={goalIcon(goal.icon)} size={20} />
          <span className="line-clamp-2">{goal.onvan}</span>
        </span>
      }
    >
      <TourTarget stepKey="hadaf.detail.header">
        <Figures goal={goal} />
      </TourTarget>
      {isOpenGoal(goal) ? <Actions goal={goal} /> : <Reopening goal={goal} />}
    </HeroHeader>
  );
}

/**
 * Without a price, the remaining sum, the saved part and the ring give way to a short notice. The
 * unit, the status of a closed goal and the deadline need no price and stay.
 */
function Figures({ goal }: { goal: Hadaf }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const { onHero } = useColors();
  // Nothing is drawn for a unit without a name.
  const unit = useQuantities().nameOf(goal);
  // Both progress values are fractions: 0.42 is passed on as 42 percent. The second one, by cost,
  // appears in the ring only when the gap is at least noticeableGap, a limit shared with the goal
  // card; a gap exactly at the limit already counts.
  const { isPriced, remaining, progress, progressByCost, gap } = useAtomValue(goalValueOf(goal.id));
  // Worked out in every case, but shown only when the goal is priced. The remaining sum is in
  // rials, and money turns it into the text to display.
  const missing = money.ofRials(remaining);
  return (
    <div className="capped-growth flex flex-wrap items-center gap-16 pt-8">
      <div className="min-w-0 grow basis-160">
        <p className="flex flex-wrap gap-8 pb-8">
          {unit && <Pill text={unit} />}
          {!isOpenGoal(goal) && <Pill text={statusText(t, goal)} />}
        </p>
        {isPriced ? (
          <>
            <p className="text-label-medium opacity-85">{t('باقی‌مانده', 'Remaining', 'المتبقي')}</p>
            <KeyFigure text={missing} />
            <div className="pt-4 [&_p]:text-inherit">
              <SavedOfTarget goal={goal} />
            </div>
          </>
        ) : (
          <p className="text-body font-bold">{noPriceText(t)}</p>
        )}
        {goal.tarikhHadaf && (
          <p className="flex items-center gap-6 pt-8 text-label">
            <Icon name="event" size={16} />
            {formatJalaliDateLong(goal.tarikhHadaf, language)}
          </p>
        )}
      </div>
      {isPriced && (
        <ProgressRing color={onHero} progress={progress} trackColor={withAlpha(onHero, 0.18)}>
          <p className="text-center">
            <span className="block text-title leading-tight font-black">{formatPercent(progress * 100, language)}</span>
            {gap >= noticeableGap && (
              <span className="block text-[0.65625rem] font-bold opacity-75">
                {t('اسمی', 'Nominal', 'اسمي')} {formatPercent(progressByCost * 100, language)}
              </span>
            )}
          </p>
        </ProgressRing>
      )}
    </div>
  );
}

/**
 * The ground is a 14 percent tint of the current text colour, so the pill suits any header without
 * being given a colour.
 */
const Pill = ({ text }: { text: string }) => (
  <span className="rounded-full bg-current/14 px-10 py-3 text-label-small font-bold">{text}</span>
);

/**
 * Each button has its own rule. Depositing and editing need their permissions, while the menu is
 * there for everyone, as showGoalActions filters its entries itself. The deposit and menu buttons
 * sit in tour targets whose keys the goals tour uses.
 */
function Actions({ goal }: { goal: Hadaf }) {
  const t = useTexts();
  const permissions = useAtomValue(permissionSetProvider);
  // The same test that starts the celebration on the goal's page, so the button and the sheet
  // agree. Once the goal is reached, the celebration button takes the place of the deposit button;
  // a further deposit is still possible through the menu.
  const hasReached = isReached(useAtomValue(goalValueOf(goal.id)));
  // Shared by all the buttons in the row. The const assertion keeps the variant a literal, which a
  // plain string type would lose.
  const look = { color: useColors().onHero, variant: 'tertiary' } as const;
  return (
    <div className="capped-growth flex gap-8 pt-16">
      <Slot name="watchedNumber" heroColor={look.color} ids={[goal.id]} source="hadaf_pishraft" />
      {hasReached ? (
        <AppButton
          {...look}
          fullWidth
          icon="celebration"
          label={reachedText(t)}
          onPress={() => void showReachedSheet(goal.id)}
        />
      ) : (
        permissions.allows('hadaf_variz_create') && (
          <TourTarget stepKey="hadaf.detail.pay">
            <AppButton {...look} fullWidth icon="add" label={depositText(t)} onPress={() => void openDeposit(goal)} />
          </TourTarget>
        )
      )}
      {permissions.allows('hadaf_update') && (
        <AppButton
          {...look}
          icon="edit"
          iconOnly
          label={t(...words.edit)}
          onPress={() => void openGoalForm({ goal })}
        />
      )}
      <TourTarget stepKey="hadaf.detail.menu">
        <AppButton
          {...look}
          icon="more_vert"
          iconOnly
          label={t('کارهای بیشتر', 'More actions', 'المزيد')}
          onPress={() => void showGoalActions(goal)}
        />
      </TourTarget>
    </div>
  );
}

/**
 * Sets the goal back to 'faal' without asking first; changeStatus shows any failure.
 */
function Reopening({ goal }: { goal: Hadaf }) {
  const t = useTexts();
  const mayReopen = useAtomValue(permissionSetProvider).allows('hadaf_status');
  const { onHero } = useColors();
  // Comes after the hooks, which React needs to run in the same order on each render, even when
  // nothing is drawn.
  if (!mayReopen) return null;
  return (
    <div className="flex pt-16">
      <AppButton
        color={onHero}
        fullWidth
        icon="replay"
        label={t('فعال‌سازی مجدد', 'Reopen', 'إعادة التنشيط')}
        onPress={() => void changeStatus(goal, 'faal')}
        variant="tertiary"
      />
    </div>
  );
}
