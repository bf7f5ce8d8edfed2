// A record that the assistant proposes to write down. Nothing is written without a yes.
import { useAtomValue } from 'jotai';
import { Suspense, useState } from 'react';
import { readDraft } from '#core/model/assistant-cards.ts';
import { textOf, textOrNull } from '#core/model/json.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { proposedAmount, proposedDate } from '#core/model/proposed.ts';
import type { Doc } from '#core/model/record.ts';
import { hideBalanceProvider, useMoney } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import type { ChatMessage } from '#core/state/chat-sessions.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { ProposalHints, type TransactionPrefill } from '#features/transactions/index.ts';
import type { Conversation } from '../store/conversations.ts';
import { confirmProposal, declineProposal, fileUnder, isGoneProvider, savedOtherwise } from '../store/proposals.ts';
import { DoneNote } from './done-note.tsx';
import { SamePayment } from './same-payment.tsx';
import { useAnswerWords } from './use-answer-words.ts';

/** What will be written, for whoever knows how this household files such things. */
const prefillOf = ({ amount, kind, categoryId, accountId, description }: Doc): TransactionPrefill => ({
  amountText: String(amount),
  currencyId: rialCurrencyId,
  type: kind === 'daramad' ? 'daramad' : 'hazine',
  categoryId: textOrNull(categoryId),
  accountId: textOrNull(accountId),
  title: textOf(description),
  source: 'assistant',
});

function lookOf(type: string, isIncome: boolean): readonly [icon: IconName, color: string] {
  if (type.startsWith('delete_')) return ['delete_outline', 'text-danger'];
  if (type.startsWith('edit_')) return ['edit', 'text-primary'];
  if (type !== 'create_transaction') return ['playlist_add_check', 'text-primary'];
  return isIncome ? ['south_west', 'text-success'] : ['north_east', 'text-danger'];
}

export interface ProposalCardProps {
  conversation: Conversation;
  message: ChatMessage;
}

export function ProposalCard({ conversation, message }: ProposalCardProps) {
  const t = useTexts();
  const money = useMoney();
  const read = useAnswerWords();
  const [isBusy, setBusy] = useState(false);
  const isHidden = useAtomValue(hideBalanceProvider);
  const draft = readDraft(message.action);
  const isGone = useAtomValue(isGoneProvider(draft?.type ?? '', textOf(draft?.payload.id)));
  if (!draft) return null;
  if (isGone) return <DoneNote text={t('حذف شد', 'Deleted', 'تم الحذف')} />;
  const { type, payload, fields } = draft;
  const isDeletion = type.startsWith('delete_');
  const isEdit = type.startsWith('edit_');
  const isIncome = payload.kind === 'daramad';
  const rials = proposedAmount(payload.amount);
  const weekly = type === 'create_budget' ? proposedAmount(payload.weeklyAmount) : null;
  const sum = rials === null ? '' : money.ofRials(rials);
  const pace = weekly && money.ofRials(weekly);
  const headline =
    read(textOf(payload.headline).trim()) ||
    (pace
      ? t(`${pace} هفتگی (≈ ${sum} ماهانه)`, `${pace} weekly (≈ ${sum} monthly)`, `${pace} أسبوعيًا (≈ ${sum} شهريًا)`)
      : sum);
  const [icon, color] = lookOf(type, isIncome);
  const confirm = async () => {
    setBusy(true);
    try {
      await confirmProposal(conversation, message);
    } finally {
      setBusy(false);
    }
  };
  return (
    <AppCard padding="p-14" variant={isDeletion ? 'danger' : 'surface'}>
      <div className="flex flex-col gap-12" data-proposal={type}>
        <div className="flex items-center gap-8 text-body font-bold">
          <Icon className={color} name={icon} size={20} />
          {isDeletion
            ? t('این حذف شود؟', 'Delete this?', 'هل يُحذف هذا؟')
            : isEdit
              ? t('این ویرایش را ثبت کنم؟', 'Save this edit?', 'هل أحفظ هذا التعديل؟')
              : t('این را ثبت کنم؟', 'Record this?', 'هل أسجّل هذا؟')}
        </div>
        {headline && <b className={`text-title ${isIncome ? 'text-success' : ''}`}>{headline}</b>}
        <dl className="grid grid-cols-[auto_1fr] gap-x-12 gap-y-4 text-body-small">
          {fields
            .filter(({ value }) => value)
            .map(({ label, value }) => (
              <div className="contents" key={label}>
                <dt className="text-text-muted">{read(label)}</dt>
                <dd className="text-text-secondary">{read(value)}</dd>
              </div>
            ))}
        </dl>
        {type === 'create_transaction' && rials !== null && !isHidden && (
          <Suspense>
            <ProposalHints
              onCategoryChosen={(categoryId) => void fileUnder(conversation, message, categoryId)}
              prefill={prefillOf(payload)}
            />
            <SamePayment
              categoryId={textOrNull(payload.categoryId)}
              onSaved={(savedId) => void savedOtherwise(conversation, message, savedId)}
              proposed={{
                rials,
                direction: isIncome ? 'daramad' : 'hazine',
                accountId: textOrNull(payload.accountId),
                date: proposedDate(payload.dateIso) ?? message.atMillis ?? now(),
              }}
              title={textOf(payload.description)}
            />
          </Suspense>
        )}
        <div className="flex flex-wrap gap-8">
          <div className="grow">
            <AppButton
              fullWidth
              label={
                isDeletion
                  ? t('حذف کن', 'Delete it', 'احذفها')
                  : isEdit
                    ? t('ویرایش کن', 'Save edit', 'عدّلها')
                    : t('ثبت کن', 'Save it', 'سجّلها')
              }
              loading={isBusy}
              onPress={confirm}
              variant={isDeletion ? 'danger' : 'primary'}
            />
          </div>
          <AppButton
            disabled={isBusy}
            label={t('بی‌خیال', 'Dismiss', 'تجاهل')}
            onPress={() => void declineProposal(conversation, message)}
            variant="ghost"
          />
        </div>
      </div>
    </AppCard>
  );
}
