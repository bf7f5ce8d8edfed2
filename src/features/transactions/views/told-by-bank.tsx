// In a sheet that records money: what the message of the bank has booked already.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import type { Transaction } from '#core/model/records/transaction.ts';
import { useTexts } from '#core/state/language.ts';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { toldByBankProvider } from '../store/told-by-bank.ts';
import { VarnuPickTransactionCard } from './varnu-pick-card.tsx';

/**
 * Saving links it, unless the person says that it was something else.
 * @param written what would be recorded; undefined while the person wants no transaction
 */
export function useToldByBank(written: Transaction | undefined) {
  const t = useTexts();
  const toldOf = useAtomValue(toldByBankProvider);
  const [isAnother, setAnother] = useState(false);
  const told = written && toldOf(written, true)[0];
  const row = told && (
    <div className="flex flex-col gap-6">
      <SwitchRow
        onChanged={(isIt) => setAnother(!isIt)}
        subtitle={t(
          'روشن بماند، همین وصل می‌شود و پول دوبار نوشته نمی‌شود.',
          'While this is on, the two are linked and the money isn’t written down twice.',
          'ما دام هذا مفعّلًا، تُربط المعاملتان ولا يُسجَّل المال مرتين.',
        )}
        title={t('پیامکِ بانک این را ثبت کرده', 'The bank’s message has recorded this', 'سجّلت رسالة البنك هذا بالفعل')}
        value={!isAnother}
      />
      <VarnuPickTransactionCard transaction={told} />
    </div>
  );
  return { isAnother, row };
}
