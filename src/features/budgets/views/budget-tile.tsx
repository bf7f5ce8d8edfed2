// One budget of the month: how much of it is used, what is left, and how long that will do.
import { useAtomValue } from 'jotai';
import { useId } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { type Budget, budgetToneOf, usedShareOf } from '#core/model/budgets/budget.ts';
import { runoutOf } from '#core/model/budgets/month-figures.ts';
import { elapsedShare, placeInMonth } from '#core/model/budgets/month-place.ts';
import { ymOf } from '#core/model/budgets/year-month.ts';
import type { YearMonth } from '#core/model/jalali.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { colorOf, readableColorOf } from '#core/ui/theme/palette.ts';
import { CategoryIconBadge, categoriesByIdProvider, categoryPathLabel } from '#features/categories/index.ts';
import { runsOutText } from '../logic/explanation.ts';
import { budgetDeletion } from '../store/deletions.ts';
import { budgetRestProvider } from '../store/rest.ts';
import { openBudget } from './open-budget.tsx';
import { categoryName, shareText, toneColors } from './texts.ts';

/**
 * The month comes along with the budget because the final month, the marker and the forecast all
 * depend on it.
 */
export interface BudgetTileProps {
  budget: Budget;
  month: YearMonth;
}

/**
 * Puts the gestures around the content: a press opens the sheet of the budget for this month, and
 * a swipe deletes it where the person may. The right to delete is a different one from the right
 * to update that the sheet asks for.
 */
export function BudgetTile({ budget, month }: BudgetTileProps) {
  const t = useTexts();
  // Many tiles stand on one page, so each needs an id of its own for the element that holds its
  // name. It goes to the content as the id and to the row as the label, and both must stay the
  // same value.
  const nameId = useId();
  const mayDelete = useAtomValue(permissionSetProvider).allows('transaction_delete');
  return (
    <SwipeToDelete
      bottomGap={0}
      canDelete={mayDelete}
      deletedMessage={t('بودجه حذف شد', 'Budget deleted', 'حُذفت الميزانية')}
      itemId={budget.id}
      labelledBy={nameId}
      onDelete={budgetDeletion(budget.id)}
      onPress={() => void openBudget(budget.id, month)}
    >
      <TileContent budget={budget} month={month} nameId={nameId} />
    </SwipeToDelete>
  );
}

/**
 * Draws the bar with a marker for how much of the month has passed, so that spending can be held
 * against time: a bar at 70% with the marker at 50% is ahead of the month. Past and coming months
 * get no marker. The forecast is left out for an inactive budget.
 */
function TileContent({ budget, month, nameId }: BudgetTileProps & { nameId: string }) {
  const t = useTexts();
  const language = useLanguage();
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const place = placeInMonth(month, useAtomValue(todayProvider));
  const category = categoriesById.get(budget.categoryId ?? '');
  // An inactive budget is neutral however much of it is used, so it shows no alarm for a cap that
  // is not in force.
  const tone = budget.isActive ? toneColors[budgetToneOf(budget)] : 'neutral';
  // Judged by the colour and not by the amounts. That way the red frame goes along with the colour
  // of the bar and is left out for an inactive budget.
  const isOver = tone === 'danger';
  return (
    <div
      className={`flex flex-col gap-10 rounded-16 border p-14 ${isOver ? 'border-danger/60 bg-danger/6' : 'border-border'} ${budget.isActive ? '' : 'opacity-60'}`}
    >
      <div className="capped-growth flex items-center gap-10">
        <CategoryIconBadge category={category} size={36} />
        <p className="flex whole-words flex-wrap items-center gap-x-8 gap-y-2" id={nameId}>
          <span className="line-clamp-2 text-body font-bold">
            {category ? categoryPathLabel(category, categoriesById) : categoryName(t, category)}
          </span>
          {!budget.isActive && <StatusChip label={t('غیرفعال', 'Inactive', 'غير نشطة')} />}
          {budget.effectiveToYm === ymOf(month) && (
            <StatusChip label={t('ماه آخر', 'Final month', 'الشهر الأخير')} variant="warning" />
          )}
        </p>
        <span className="text-title-medium font-black" style={{ color: readableColorOf(tone) }}>
          {shareText(usedShareOf(budget), language)}
        </span>
      </div>
      <ProgressTrack
        color={colorOf(tone)}
        marker={place.phase === 'present' ? elapsedShare(place) : null}
        value={usedShareOf(budget)}
      />
      <div className="flex flex-wrap items-baseline justify-between gap-x-8 text-caption text-text-muted">
        <Left budget={budget} />
        {budget.isActive && <Runout budget={budget} month={month} />}
      </div>
    </div>
  );
}

/**
 * Words carry the sign, so the amount is shown without a minus. With a cap of 100 and 130 spent
 * the difference is -30 and it reads 30 over the cap; with exactly 100 spent it reads 0 left,
 * since meeting the cap is not passing it.
 */
function Left({ budget: { amount, spentAmount, currencyId } }: { budget: Budget }) {
  const t = useTexts();
  const money = useMoney();
  const left = amount - spentAmount;
  const text = money.own(Math.abs(left), currencyId);
  return left < 0 ? (
    <span className="text-danger">
      <Amount className="text-body font-bold" text={text} /> {t('بیشتر از سقف', 'over the cap', 'فوق السقف')}
    </span>
  ) : (
    <span>
      <Amount className="text-body font-bold text-text" text={text} /> {t('مانده', 'left', 'متبقٍّ')}
    </span>
  );
}

/**
 * Says how long the rest will do. It asks runoutOf with the same month, day and rest as the
 * grouping of the page, so a tile in the 'early' group also carries the text about running out. A
 * tile near its cap can carry that text too, though it stands in another group.
 */
function Runout({ budget, month }: BudgetTileProps) {
  const t = useTexts();
  // The provider holds a function, which is then asked for the rest of this one budget.
  const rest = useAtomValue(budgetRestProvider)(budget);
  const { kind, days } = runoutOf(budget, placeInMonth(month, useAtomValue(todayProvider)), rest);
  // Of the kinds of forecast, two have a text: lasting the month, and running out, where the days
  // are used. For another kind the place stays empty.
  if (kind === 'lasts') return <span>{t('تا پایان ماه کافی است', 'lasts the month', 'تكفي حتى نهاية الشهر')}</span>;
  if (kind !== 'runsOut') return null;
  return <span className="font-semibold text-warning">{runsOutText(t, days)}</span>;
}
