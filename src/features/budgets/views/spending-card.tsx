// Where the month's money went, and how much of it a budget keeps an eye on.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import type { SpendingComposition, SpendingShare } from '#core/model/budgets/composition.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { colorOf, tintOf } from '#core/ui/theme/palette.ts';
import {
  CategoryIconBadge,
  categoriesByIdProvider,
  categoryPathLabel,
  useCategoryColors,
} from '#features/categories/index.ts';
import { categoryName, shareText } from './texts.ts';

/**
 * Draws a card that shows how a month's spending splits over categories and how much of it is
 * under budgets. The card passes the same shares to a coloured strip and to a shorter list, then
 * the totals to a closing line on coverage. Nothing here sorts or sums up the spending: the strip
 * and the list take shares from the front, so the caller's order decides which ones are seen.
 * Presses go back to the caller through the two callbacks, and without a callback the same content
 * is drawn as plain text.
 */
export interface SpendingCardProps {
  spending: SpendingComposition;
  /** Leads to what could be done about spending without a budget. */
  onUnbudgeted: (() => void) | undefined;
  /** Opens the budget under which a category is. */
  onBudgeted?: (categoryId: string) => void;
}

/**
 * Shares after the fifth are still seen in the strip, merged into one grey piece.
 */
const inStrip = 5;
/**
 * The list cuts earlier than the strip and has no row for the rest, so its percentages need not
 * add up to 100.
 */
const inList = 3;

export function SpendingCard({ spending, onUnbudgeted, onBudgeted }: SpendingCardProps) {
  // The hooks stand before the early return, as React needs the same hooks in the same order on
  // each render, even when the total drops to zero.
  const t = useTexts();
  const money = useMoney();
  const { total, shares } = spending;
  // Without spending there is no card at all. This also keeps the division by the total further
  // down from meeting a zero.
  if (total <= 0) return null;
  return (
    <TitledCard
      title={t('کجا خرج شد؟', 'Where did it go?', 'أين ذهب المال؟')}
      trailing={<Amount className="text-body font-bold" text={money.ofRials(total)} />}
    >
      <div className="flex flex-col gap-14">
        <ShareStrip shares={shares} />
        <ul className="flex flex-col gap-10">
          {shares.slice(0, inList).map((share) => (
            <li key={share.categoryId}>
              {share.hasBudget && onBudgeted ? (
                <Button
                  className="w-full rounded-8 text-start data-pressed:bg-surface-muted"
                  onPress={() => onBudgeted(share.categoryId!)}
                >
                  <ShareRow share={share} />
                </Button>
              ) : (
                <ShareRow share={share} />
              )}
            </li>
          ))}
        </ul>
        <Coverage onUnbudgeted={onUnbudgeted} spending={spending} />
      </div>
    </TitledCard>
  );
}

/** What has no budget is pale. */
function ShareStrip({ shares }: { shares: readonly SpendingShare[] }) {
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const colorIn = useCategoryColors();
  // With shares of 0.4, 0.2, 0.15, 0.1, 0.05, 0.06 and 0.04, the last two make a grey piece of
  // 0.1. With five shares or fewer the sum is 0 and the piece is left out.
  const others = shares.slice(inStrip).reduce((sum, { share }) => sum + share, 0);
  const colorOfShare = ({ categoryId, hasBudget }: SpendingShare) => {
    const category = categoriesById.get(categoryId ?? '');
    // A share whose category is not found gets the muted text colour, so it still keeps its place
    // in the strip.
    return tintOf(category ? colorIn(category) : colorOf('textMuted'), hasBudget ? 100 : 50);
  };
  return (
    <span aria-hidden="true" className="flex h-12 gap-2 overflow-hidden rounded-full">
      {shares.slice(0, inStrip).map((share) => (
        <span
          className="min-w-2"
          key={share.categoryId}
          style={{ flexGrow: share.share, background: colorOfShare(share) }}
        />
      ))}
      {others > 0 && <span className="min-w-2 bg-text-muted/30" style={{ flexGrow: others }} />}
    </span>
  );
}

function ShareRow({ share: { categoryId, amount, share, hasBudget } }: { share: SpendingShare }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const categoriesById = useAtomValue(categoriesByIdProvider);
  // The category may be undefined here, for a share without an id or one that is not in the map;
  // the row then shows the general word for a category instead of a path.
  const category = categoriesById.get(categoryId ?? '');
  return (
    <span className="capped-growth flex items-center gap-10">
      <CategoryIconBadge category={category} size={30} />
      <span className="flex whole-words flex-wrap items-center justify-end gap-x-8 gap-y-2">
        <span className="flex whole-words basis-112 flex-wrap items-center gap-x-8 gap-y-2 text-body">
          {category ? categoryPathLabel(category, categoriesById) : categoryName(t, category)}
          {!hasBudget && <StatusChip label={t('بی‌بودجه', 'No budget', 'بلا ميزانية')} />}
        </span>
        <span className="flex flex-wrap items-baseline justify-end gap-x-8 text-caption">
          <span className="text-text-muted">{shareText(share, language)}</span>
          <Amount className="font-bold" text={money.ofRials(amount)} wraps />
        </span>
      </span>
    </span>
  );
}

function Coverage({ spending: { total, budgeted }, onUnbudgeted }: SpendingCardProps) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // The quotient is a fraction, which the text helper turns into a percentage: 300 of 400 gives
  // 0.75 and is shown as 75 percent. The 100 left over becomes the unbudgeted amount.
  const covered = shareText(budgeted / total, language);
  const open = money.ofRials(total - budgeted);
  const text = (
    <span className="whole-words text-start">
      {t(
        `${covered} خرج ماه زیر بودجه است`,
        `${covered} of the month’s spending is under a budget`,
        `${covered} من إنفاق الشهر ضمن ميزانية`,
      )}
      {total > budgeted && (
        <span className="block text-text-muted">
          {t(`${open} بی‌بودجه`, `${open} unbudgeted`, `${open} بلا ميزانية`)}
        </span>
      )}
    </span>
  );
  // Shared by the paragraph and the button, so the line looks the same whether it can be pressed
  // or not.
  const look = 'capped-growth flex w-full items-center gap-8 rounded-12 bg-primary/8 px-12 py-10 text-caption';
  // When budgets cover the whole total there is nothing to act on, so the line stays plain even if
  // a callback was given.
  if (!onUnbudgeted || total <= budgeted) return <p className={look}>{text}</p>;
  return (
    <Button className={look} onPress={onUnbudgeted}>
      {text}
      <Icon className="text-icon-muted" name="chevron_right" size={18} />
    </Button>
  );
}
