// How what the household told is written.
import type { FactValue } from '#core/live/facts.ts';
import { factKindOf } from '#core/model/fact-kinds.ts';
import { formatNumber } from '#core/model/format.ts';
import { useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';

/**
 * Gives functions bound to the present language and money writer. An option or a key that is not
 * known comes back as it is, so a fact of an unknown kind can still be shown.
 */
export function useFactTexts() {
  const t = useTexts();
  const money = useMoney();
  const language = useLanguage();
  const optionName = (key: string, value: string) => {
    const name = factKindOf(key)?.options?.[value];
    return name ? t(...name) : value;
  };
  return {
    optionName,
    nameOf(key: string) {
      const kind = factKindOf(key);
      return kind ? t(...kind.name) : key;
    },
    // The checks narrow the type step by step: after boolean, string and number a list remains. A
    // money fact of 1,500,000 is handed on as 15,000,000 rials.
    valueText(key: string, value: FactValue): string {
      if (typeof value === 'boolean') return value ? t('بله', 'Yes', 'نعم') : t('نه', 'No', 'لا');
      if (typeof value === 'string') return optionName(key, value);
      if (typeof value !== 'number') return value.join(t('، ', ', ', '، '));
      // Facts count in tomans.
      return factKindOf(key)?.type === 'money'
        ? money.ofRials(value * 10)
        : formatNumber(value, { decimals: 2, language });
    },
  };
}
