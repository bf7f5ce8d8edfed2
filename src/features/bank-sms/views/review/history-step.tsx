// The earlier messages of some accounts, as a step of a longer flow.
import { useAtomValue } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { FlowPage } from '#core/ui/pages/guided-flow.tsx';
import type { BankMessage } from '../../logic/message.ts';
import { historyImportProvider } from '../../store/history-import.ts';
import { HistoryReview } from './history-review.tsx';

export interface HistoryStepProps {
  title: string;
  /**
   * Both lists of the provider are cut down to these accounts: the messages to review and the
   * count of recorded ones. An empty set therefore leaves nothing to review and no header.
   */
  accountIds: ReadonlySet<string>;
  offersBalance?: boolean;
  /**
   * Called from two places: the footer button, and HistoryReview as its onEmptied. The button is
   * there regardless of what is left, so a person can go on without recording the rest.
   */
  onDone: () => void;
}

export function HistoryStep({ title, accountIds, offersBalance, onDone }: HistoryStepProps) {
  const t = useTexts();
  const { found, recorded } = useAtomValue(historyImportProvider);
  const isOfThese = ({ accountId }: BankMessage) => accountIds.has(accountId);
  // Counts only what the provider lists as recorded for these accounts. If 5 are recorded and 2
  // belong to another account, the header says 3; at 0 the header is left out altogether.
  const recordedCount = recorded.filter(isOfThese).length;
  return (
    <FlowPage
      footer={
        <AppButton
          fullWidth
          label={t('تمام', 'Done', 'تم')}
          onPress={onDone}
          trailingIcon="arrow_forward"
          variant="ghost"
        />
      }
      hero={null}
      title={title}
    >
      <div className="text-start">
        <HistoryReview
          header={
            recordedCount > 0 && (
              <p className="text-body">
                {t(
                  `${recordedCount} تراکنش از پیامک‌ها ثبت شده است. بقیه این پایین است.`,
                  `${recordedCount} transactions are recorded from messages. The rest is below.`,
                  `سُجّلت ${recordedCount} معاملات من الرسائل. والباقي أدناه.`,
                )}
              </p>
            )
          }
          messages={found.filter(isOfThese)}
          offersBalance={offersBalance}
          onEmptied={onDone}
        />
      </div>
    </FlowPage>
  );
}
