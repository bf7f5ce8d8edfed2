// One line about the month: what most needs a look, or that all is well.
import { useAtomValue } from 'jotai';
import { type Budget, nearCap } from '#core/model/budgets/budget.ts';
import { attentionOf, type BudgetCounts, countBudgets } from '#core/model/budgets/month-figures.ts';
import type { MonthPlace } from '#core/model/budgets/month-place.ts';
import type { BudgetAttentionKind, BudgetTone } from '#core/model/enums.ts';
import type { AppLanguage, Texts } from '#core/model/language.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { budgetRestProvider } from '../store/rest.ts';
import { shareText } from './texts.ts';

/**
 * How one kind of attention looks and reads. Without leadsTo the card cannot be pressed and shows
 * no chevron.
 */
interface Look {
  readonly icon: IconName;
  /**
   * Used twice: as the variant of the card and as the key into the text colours below, so a new
   * tone needs both.
   */
  readonly tone: 'danger' | 'warning' | 'success';
  /** The group that it speaks of. */
  readonly leadsTo?: BudgetTone;
  /**
   * Gets all the counts, and each kind takes those that it speaks of.
   */
  readonly text: (t: Texts, counts: BudgetCounts, language: AppLanguage) => string;
}

/**
 * The Record type asks for an entry for every kind, so a kind added to the model does not compile
 * until it has a look here.
 */
const looks: Readonly<Record<BudgetAttentionKind, Look>> = {
  exceeded: {
    icon: 'error_outline',
    tone: 'danger',
    leadsTo: 'exceeded',
    // With 2 exceeded and 1 warning it reads "2 over the cap • 1 near the cap"; with no warning
    // the part after the dot is left out. A press still leads to the exceeded group only.
    text(t, { exceeded, warning }) {
      const over = t(`${exceeded} از سقف رد شده`, `${exceeded} over the cap`, `${exceeded} تجاوزت السقف`);
      if (warning === 0) return over;
      return `${over} • ${t(`${warning} نزدیک سقف`, `${warning} near the cap`, `${warning} قريبة من السقف`)}`;
    },
  },
  nearLimit: {
    icon: 'warning_amber',
    tone: 'warning',
    leadsTo: 'warning',
    text(t, { warning }, language) {
      // Taken from the model's own threshold, so the sentence stays right when that number
      // changes.
      const share = shareText(nearCap, language);
      return t(
        `${warning} بودجه بیش از ${share} مصرف شده`,
        warning === 1 ? `1 budget is over ${share} spent` : `${warning} budgets are over ${share} spent`,
        `${warning} ميزانيات استُهلك منها أكثر من ${share}`,
      );
    },
  },
  healthy: {
    icon: 'check_circle',
    tone: 'success',
    text: (t, { healthy }) =>
      t(
        `${healthy} بودجه در مسیر`,
        healthy === 1 ? '1 budget on track' : `${healthy} budgets on track`,
        `${healthy} ميزانيات على المسار`,
      ),
  },
  celebrated: {
    icon: 'celebration',
    tone: 'success',
    text: (t) => t('آفرین! زیرِ بودجه ماندی', 'Nice! You stayed under budget', 'أحسنت! بقيت ضمن الميزانية'),
  },
};

/**
 * The class names are written out whole because Tailwind finds them by scanning the source; one
 * put together from the tone would get no styles.
 */
const inks = { danger: 'text-danger', warning: 'text-warning', success: 'text-success' } as const;

export interface AttentionCardProps {
  budgets: readonly Budget[];
  place: MonthPlace;
  /**
   * Receives the group and not the kind of attention: nearLimit, for example, opens 'warning'.
   */
  onOpen: (group: BudgetTone) => void;
}

export function AttentionCard({ budgets, place, onOpen }: AttentionCardProps) {
  const t = useTexts();
  const language = useLanguage();
  const kind = attentionOf(budgets, place, useAtomValue(budgetRestProvider));
  // Without a kind there is nothing to say and no look to read below. The return stands after the
  // hooks, which React needs in the same order on each render.
  if (!kind) return null;
  const { icon, tone, leadsTo, text } = looks[kind];
  return (
    <AppCard onPress={leadsTo && (() => onOpen(leadsTo))} padding="px-14 py-10" raised={false} variant={tone}>
      <span className={`flex items-center gap-8 text-body font-bold ${inks[tone]}`}>
        <Icon name={icon} size={18} />
        <span className="whole-words">{text(t, countBudgets(budgets), language)}</span>
        {leadsTo && <Icon name="chevron_right" size={18} />}
      </span>
    </AppCard>
  );
}
