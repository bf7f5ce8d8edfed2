// The icon and colour of each source, and those of an alert's state.
import { isSpent, isTriggered } from '#core/model/alerts/condition.ts';
import type { AlertSourceKey } from '#core/model/alerts/sources.ts';
import { memberOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Hoshdar } from '#core/model/records/hoshdar.ts';
import type { AppBadgeVariant } from '#core/ui/cards/status-chip.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';

interface SourceLook {
  readonly icon: IconName;
  readonly color: string;
}

/**
 * The Record type asks for a look for each AlertSourceKey, so a key added to the model does not
 * compile until it has an entry here.
 */
const sources: Readonly<Record<AlertSourceKey, SourceLook>> = {
  daraei_gheymat: { icon: 'trending_up', color: '#16B364' },
  nerkh_arz: { icon: 'currency_exchange', color: '#0BA5EC' },
  daraei_arzesh: { icon: 'diamond', color: '#7A5AF8' },
  portfolio_arzesh: { icon: 'account_balance_wallet', color: '#6172F3' },
  portfolio_sood: { icon: 'show_chart', color: '#E0A235' },
  hesab_mojodi: { icon: 'account_balance', color: '#06AED4' },
  masraf_budget: { icon: 'pie_chart_outline', color: '#F63D68' },
  kharj_daste: { icon: 'shopping_bag', color: '#EE46BC' },
  hadaf_pishraft: { icon: 'flag', color: '#15B79E' },
  aghsat_tala: { icon: 'workspace_premium', color: '#D9A21B' },
};

/**
 * Takes any string, since the source of a stored alert is not narrowed to the known keys. One that
 * is not in the table gets a plain bell, so callers need no check of their own.
 */
export const lookOf = (source: string): SourceLook =>
  memberOf(sources, source) ?? { icon: 'notifications', color: '#6172F3' };

/**
 * The label is kept in all three languages and is not yet a text; whoever draws it spreads it into
 * `t`, as in `t(...state.label)`.
 */
interface StateLook {
  readonly label: TextTriple;
  readonly icon: IconName;
  readonly variant: AppBadgeVariant;
}

/** What it watched is not there. */
export const gone: StateLook = {
  label: ['بی‌اثر', 'No effect', 'بلا أثر'],
  icon: 'link_off',
  variant: 'neutral',
};

const deleted: TextTriple = [
  'آنچه زیر نظر داشتی حذف شده است؛ این هشدار دیگر خبری نمی‌دهد.',
  'What you watched was deleted; this alert has nothing more to tell.',
  'حُذف ما كنت تراقبه؛ لن يخبرك هذا التنبيه بشيء بعد الآن.',
];
const withoutBudget: TextTriple = [
  'این بودجه در این ماه برقرار نیست. برای همان دسته که بودجه بگذاری، این هشدار دوباره کار می‌کند.',
  'This budget doesn’t hold this month. Once the same category has one, this alert works again.',
  'هذه الميزانية غير سارية هذا الشهر. حين تضع ميزانية للفئة نفسها يعمل هذا التنبيه من جديد.',
];

/**
 * A budget is told apart because its alert can come to life again once the category has a budget,
 * while the other text speaks of something deleted for good.
 */
export const goneText = ({ manba }: Hoshdar): TextTriple => (manba === 'masraf_budget' ? withoutBudget : deleted);

/**
 * The first match wins, so the order is part of the rule: an alert that is both spent and
 * triggered shows as done, and `faal` is looked at only when neither holds. What is left is
 * paused. `gone` is not among the results, as the alert alone does not tell that its subject is
 * missing; the caller has to decide that.
 */
export function stateOf(alert: Hoshdar): StateLook {
  if (isSpent(alert)) return { label: ['انجام شد', 'Done', 'تم'], icon: 'check_circle', variant: 'neutral' };
  // `metText` is declared further down. That works because it is read when the function is called,
  // after the module has run to its end.
  if (isTriggered(alert)) return { label: metText, icon: 'notifications_active', variant: 'success' };
  if (alert.faal) return { label: waitingText, icon: 'notifications_none', variant: 'primary' };
  return { label: ['متوقف', 'Paused', 'متوقف'], icon: 'pause_circle_outline', variant: 'neutral' };
}

export const metText: TextTriple = ['برقرار', 'Met', 'متحقق'];
export const waitingText: TextTriple = ['در انتظار', 'Waiting', 'في الانتظار'];
