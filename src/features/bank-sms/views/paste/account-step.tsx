// Whose messages are pasted.
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { PickerRow } from '#core/ui/lists/picker-row.tsx';
import { FlowQuestion } from '#core/ui/pages/flow-pages.tsx';
import { BankLogo, bankLabel, cardTail, detectBank } from '#features/accounts/index.ts';
import { nextText } from '../texts.ts';

/**
 * Asks which bank account the pasted messages belong to. A press on a row answers at once with the
 * id of that row, while the main button answers with the id that came in as selected, so the
 * marked account can be confirmed without touching the list. The step holds no choice of its own:
 * both ways end in onChosen, and the caller keeps the id and moves on.
 */
export interface AccountStepProps {
  accounts: readonly HesabBanki[];
  selectedId: string;
  onChosen: (id: string) => void;
  onClose: () => void;
}

/**
 * A row whose account has no name, or an empty one, shows the label of its bank.
 */
export function AccountStep({ accounts, selectedId, onChosen, onClose }: AccountStepProps) {
  const t = useTexts();
  const language = useLanguage();
  return (
    <FlowQuestion
      body={t(
        'این پیامک‌ها مربوط به کدام حساب بانکی است؟ یکی را انتخاب کن.',
        'Which bank account are these messages for? Pick one.',
        'إلى أي حساب بنكي تعود هذه الرسائل؟ اختر واحدًا.',
      )}
      icon="account_balance"
      scene={{ name: 'bankFees', share: 0.2 }}
      label={nextText(t)}
      onAnswer={() => onChosen(selectedId)}
      onOther={onClose}
      title={t('کدام حساب؟', 'Which account?', 'أي حساب؟')}
    >
      <ul className="flex flex-col gap-8">
        {accounts.map(({ id, name, bank, shomareCard }) => (
          <li key={id}>
            <PickerRow
              digits={cardTail(shomareCard, language)}
              leading={<BankLogo bank={detectBank(bank)} size={28} />}
              onPress={() => onChosen(id)}
              selected={id === selectedId}
              title={name || bankLabel(t, detectBank(bank))}
            />
          </li>
        ))}
      </ul>
    </FlowQuestion>
  );
}
