// Says which recurring payment a transaction came from.
import { useAtomValue } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { recurringRulesProvider } from '#features/recurring/index.ts';

/**
 * The transaction keeps only the id of its rule, so the name is looked up in the present rules on
 * each render and follows a rename.
 */
export function RecurringRuleBanner({ ruleId }: { ruleId: string }) {
  const t = useTexts();
  const rule = useAtomValue(recurringRulesProvider).find(({ id }) => id === ruleId);
  // An id without a rule is shown as a deleted rule. A rule with an empty title gets the general
  // name, which is why || stands here and not ??.
  const name = rule
    ? rule.title || t('تراکنشِ تکرارشونده', 'Recurring transaction', 'معاملة متكررة')
    : t('قانونِ حذف‌شده', 'Deleted rule', 'قاعدة محذوفة');
  return (
    <p className="flex items-center gap-8 rounded-12 bg-info-soft px-12 py-10 text-caption text-info">
      <Icon name="autorenew" size={18} />
      <span className="min-w-0">
        {t('از قانونِ تکرارشونده: ', 'From recurring rule: ', 'من قاعدة متكررة: ')}
        {name}
      </span>
    </p>
  );
}
