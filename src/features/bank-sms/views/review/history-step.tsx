// The earlier messages of some accounts, as a step of a longer flow.
import { useAtomValue } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { FlowPage } from '#core/ui/pages/guided-flow.tsx';
import { historyImportProvider } from '../../store/history-import.ts';
import { HistoryReview } from './history-review.tsx';

export interface HistoryStepProps {
  title: string;
  accountIds: ReadonlySet<string>;
  offersBalance?: boolean;
  onDone: () => void;
}

export function HistoryStep({ title, accountIds, offersBalance, onDone }: HistoryStepProps) {
  const t = useTexts();
  const { found } = useAtomValue(historyImportProvider);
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
          messages={found.filter(({ accountId }) => accountIds.has(accountId))}
          offersBalance={offersBalance}
          onEmptied={onDone}
        />
      </div>
    </FlowPage>
  );
}
