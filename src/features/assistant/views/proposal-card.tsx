// A record that the assistant proposes to write down. Nothing is written without a yes.
import { useAtomValue } from 'jotai';
import { Suspense, useId, useState } from 'react';
import { type Draft, readDraft } from '#core/model/assistant-cards.ts';
import { textOf, textOrNull } from '#core/model/json.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { proposedAmount, proposedDate } from '#core/model/proposed.ts';
import type { Doc } from '#core/model/record.ts';
import { hideBalanceProvider, useMoney } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import type { ChatMessage } from '#core/state/chat-sessions.ts';
import { useTexts } from '#core/state/language.ts';
import { ActsOn } from '#core/ui/buttons/acts-on.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { takeLostFocus } from '#core/ui/pages/lost-focus.ts';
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

/**
 * The order matters: the prefixes for deleting and editing are tested first, whatever kind of
 * record follows them. Income or expense counts only for 'create_transaction'; another creation,
 * such as 'create_budget', gets the list icon.
 */
function lookOf(type: string, isIncome: boolean): readonly [icon: IconName, color: string] {
  if (type.startsWith('delete_')) return ['delete_outline', 'text-danger'];
  if (type.startsWith('edit_')) return ['edit', 'text-primary'];
  if (type !== 'create_transaction') return ['playlist_add_check', 'text-primary'];
  return isIncome ? ['south_west', 'text-success'] : ['north_east', 'text-danger'];
}

/** What is proposed, in words. */
export function useProposalWords() {
  const t = useTexts();
  const money = useMoney();
  const read = useAnswerWords();
  // The hooks have run by the time this function exists, so it is a plain one and can be called
  // after an early return, as ProposalCard does.
  return ({ type, payload, fields }: Draft) => {
    const rials = proposedAmount(payload.amount);
    const weekly = type === 'create_budget' ? proposedAmount(payload.weeklyAmount) : null;
    // Only a missing amount leaves the sum empty; zero is still written out as money.
    const sum = rials === null ? '' : money.ofRials(rials);
    // A weekly amount that is missing or zero gives no pace, and the headline then falls back to
    // the sum.
    const pace = weekly && money.ofRials(weekly);
    // The headline is the first of these that is there: the payload's own, unless it is blank,
    // then the weekly pace with the monthly sum, then the sum alone. Details without a value are
    // left out.
    return {
      question: type.startsWith('delete_')
        ? t('این حذف شود؟', 'Delete this?', 'هل يُحذف هذا؟')
        : type.startsWith('edit_')
          ? t('این ویرایش را ثبت کنم؟', 'Save this edit?', 'هل أحفظ هذا التعديل؟')
          : t('این را ثبت کنم؟', 'Record this?', 'هل أسجّل هذا؟'),
      headline:
        read(textOf(payload.headline).trim()) ||
        (pace
          ? t(
              `${pace} هفتگی (≈ ${sum} ماهانه)`,
              `${pace} weekly (≈ ${sum} monthly)`,
              `${pace} أسبوعيًا (≈ ${sum} شهريًا)`,
            )
          : sum),
      details: fields
        .filter(({ value }) => value)
        .map(({ label, value }) => ({ label: read(label), value: read(value) })),
    };
  };
}

/** So long after a decision its card has gone, and the pressed button with it. In ms. */
const cardGoes = 100;

export interface ProposalCardProps {
  conversation: Conversation;
  message: ChatMessage;
}

/**
 * Reads the draft from the message's action and passes the person's yes or no to the store.
 * Without a readable draft nothing is drawn. The card itself writes no record; it only shows that
 * it is busy while the store works.
 */
export function ProposalCard({ conversation, message }: ProposalCardProps) {
  const t = useTexts();
  const inWords = useProposalWords();
  // Marks the headline and details, so that ActsOn can tie the buttons to what they act on.
  const contentId = useId();
  const [isBusy, setBusy] = useState(false);
  // While balances are hidden, the filing hints and the check for the same payment are left out
  // altogether. They also need a 'create_transaction' with a readable amount.
  const isHidden = useAtomValue(hideBalanceProvider);
  const draft = readDraft(message.action);
  // Read before the check for a missing draft, because a hook may not be skipped on some renders.
  // That is why the type and id need fallbacks here.
  const isGone = useAtomValue(isGoneProvider(draft?.type ?? '', textOf(draft?.payload.id)));
  if (!draft) return null;
  // Takes the place of the whole card, buttons included, so a record that is already gone cannot
  // be decided on again.
  if (isGone) return <DoneNote text={t('حذف شد', 'Deleted', 'تم الحذف')} />;
  const { type, payload } = draft;
  const { question, headline, details } = inWords(draft);
  // A type that is neither a deletion nor an edit is treated as something new, and the button
  // words follow these two flags.
  const isDeletion = type.startsWith('delete_');
  const isEdit = type.startsWith('edit_');
  // Any kind but 'daramad' is an expense, a missing one too. prefillOf draws the same line, so the
  // card, the hints and the payment check agree on the direction.
  const isIncome = payload.kind === 'daramad';
  const rials = proposedAmount(payload.amount);
  const [icon, color] = lookOf(type, isIncome);
  // Both buttons end here and differ only in the store function they pass. While it runs, one
  // shows that it is loading and the other is disabled.
  const decide = async (by: typeof confirmProposal | typeof declineProposal) => {
    setBusy(true);
    // The card is freed even when the store call throws, and the error still goes on to the
    // caller.
    try {
      await by(conversation, message);
    } finally {
      setBusy(false);
      // Waits because the focused button vanishes only together with its card; called at once,
      // there would be no lost focus to take yet.
      setTimeout(takeLostFocus, cardGoes);
    }
  };
  // The hints and the payment check have a Suspense of their own without a fallback, so the
  // question and buttons stand there while these load. Choosing another category goes to
  // fileUnder, and a payment saved by the other way is reported to savedOtherwise with its id. The
  // date for the check is the proposed one, else that of the message, else now.
  return (
    <AppCard padding="p-14" variant={isDeletion ? 'danger' : 'surface'}>
      <div className="flex flex-col gap-12" data-proposal={type}>
        <div className="flex items-center gap-8 text-body font-bold">
          <Icon className={color} name={icon} size={20} />
          {question}
        </div>
        <div className="flex flex-col gap-12" id={contentId}>
          {headline && <b className={`text-title ${isIncome ? 'text-success' : ''}`}>{headline}</b>}
          <dl className="grid grid-cols-[auto_1fr] gap-x-12 gap-y-4 text-body-small">
            {details.map(({ label, value }) => (
              <div className="contents" key={label}>
                <dt className="text-text-muted">{label}</dt>
                <dd className="text-text-secondary">{value}</dd>
              </div>
            ))}
          </dl>
        </div>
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
        <ActsOn value={contentId}>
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
                onPress={() => void decide(confirmProposal)}
                variant={isDeletion ? 'danger' : 'primary'}
              />
            </div>
            <AppButton
              disabled={isBusy}
              label={t('بی‌خیال', 'Dismiss', 'تجاهل')}
              onPress={() => void decide(declineProposal)}
              variant="ghost"
            />
          </div>
        </ActsOn>
      </div>
    </AppCard>
  );
}
