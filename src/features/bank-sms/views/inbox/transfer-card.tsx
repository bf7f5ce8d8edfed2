// A withdrawal and a like deposit on another account: most likely one transfer, and neither spent nor earned.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { Amount, useMoney, usePlainMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { PromptCard } from '#core/ui/cards/prompt-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { bankAccountsByIdProvider } from '#features/accounts/index.ts';
import { openTransactionForm } from '#features/transactions/index.ts';
import type { BankMessage, InboxMessage, TransferPair } from '../../logic/message.ts';
import { keepSeparate, undoKeepSeparate } from '../../store/marks.ts';
import { messagesRecorded, prefillOfTransfer, recordTransfer } from '../../store/record.ts';
import { accountText } from '../texts.ts';
import { recordMessage } from './message-actions.ts';
import { MessageLine } from './message-line.tsx';

/**
 * Offers to record a withdrawal and a deposit as one transfer, or to keep them apart. Recording
 * goes straight to recordTransfer and falls back to the filled-in form when that fails; keeping
 * apart is stored by the pair's key unless the caller takes it over. Both choices offer an undo.
 * The two messages can be unfolded, and in the inbox each can then be recorded alone.
 */
export interface TransferCardProps {
  /**
   * The inbox fields are optional because pasted messages may come without them; a missing
   * isRecorded counts as not recorded.
   */
  pair: TransferPair<BankMessage & Partial<InboxMessage>>;
  /** False for messages that were pasted: the phone knows nothing of them. */
  fromInbox?: boolean;
  /** Amounts are shown although they are hidden elsewhere. */
  isPlain?: boolean;
  /**
   * Called after a direct recording as well as after the form was saved, but not when the form is
   * merely opened.
   */
  onRecorded?: () => void;
  /** In the place of keeping it for all lists. */
  onSeparate?: (isSeparate: boolean) => void;
}

export function TransferCard(props: TransferCardProps) {
  const { pair, fromInbox = true, isPlain = false, onRecorded } = props;
  const { key, withdrawal, deposit } = pair;
  const t = useTexts();
  const [busy, setBusy] = useState(false);
  const [isOpen, setOpen] = useState(false);
  const accounts = useAtomValue(bankAccountsByIdProvider);
  // An unknown account, or one with an empty name, gets the general word for an account.
  const nameOf = (accountId: string) => accounts.get(accountId)?.name || accountText(t);
  // The marks isolate each name with its own direction, so a Latin name beside a Persian one does
  // not upset the order around the arrow.
  const names = [withdrawal, deposit].map(({ accountId }) => `\u2068${nameOf(accountId)}\u2069`);
  const [money, plainMoney] = [useMoney(), usePlainMoney()];
  const { own, ofRials } = isPlain ? plainMoney : money;
  const { amount: rials, foreign } = withdrawal;
  // Taken from the withdrawal alone and shown for the whole pair. A foreign amount is shown in its
  // own currency, others through ofRials.
  const amount = foreign ? own(foreign.amount, foreign.currencyId) : ofRials(rials);

  // One function for both directions: separate calls it with true and the undo with false, so a
  // caller that gives onSeparate must handle both.
  const setSeparate = props.onSeparate ?? ((isSeparate) => (isSeparate ? keepSeparate(key) : undoKeepSeparate(key)));
  const separate = () => {
    tick();
    setSeparate(true);
    showUndoMessage({
      icon: 'call_split',
      tone: 'neutral',
      text: t('جدا نگه داشته شد', 'Kept separate', 'بقيتا منفصلتين'),
      onAction: () => setSeparate(false),
    });
  };
  // Tries to record without asking. The busy state covers only this attempt: the form is not
  // awaited, so the button is free again as soon as the form has been asked for. On success the
  // message reads like 500 • A → B, with the arrow turned for Persian and Arabic.
  const record = async () => {
    setBusy(true);
    try {
      // The undo belongs to this one recording, so it is handed directly to the message shown
      // below.
      const { undo } = await recordTransfer(pair);
      onRecorded?.();
      showUndoMessage({
        icon: 'swap_horiz',
        tone: 'success',
        text: t('انتقال ثبت شد', 'Transfer recorded', 'تم تسجيل التحويل'),
        detail: `${amount} • ${names.join(t(' ← ', ' → ', ' ← '))}`,
        onAction: undo,
      });
    } catch {
      // The form says what is missing.
      void recordByHand();
    }
    setBusy(false);
  };
  // Defined after record, which is fine because record runs only on a press, when the whole body
  // has been evaluated.
  const recordByHand = () =>
    openTransactionForm({
      prefill: prefillOfTransfer(pair),
      onSaved() {
        // Saving the form is the moment both messages count as recorded; closing it unsaved leaves
        // them as they were.
        messagesRecorded([withdrawal, deposit]);
        onRecorded?.();
      },
    });

  // A side can be pressed only if it comes from the inbox and is not recorded yet; otherwise its
  // onPress is undefined. Pressing it opens the form for that message alone, not for the transfer.
  return (
    <PromptCard
      extra={
        <>
          <p className="flex flex-wrap items-center gap-8 text-body font-bold">
            <bdi>{nameOf(withdrawal.accountId)}</bdi>
            <Icon className="text-info" name="arrow_forward" size={18} />
            <bdi>{nameOf(deposit.accountId)}</bdi>
            <Amount className="ms-auto text-info" text={amount} wraps />
          </p>
          <div>
            <AppButton
              label={t('تراکنش‌های این انتقال', 'Source transactions', 'معاملات هذا التحويل')}
              onPress={() => setOpen(!isOpen)}
              size="sm"
              trailingIcon={isOpen ? 'keyboard_arrow_up' : 'keyboard_arrow_down'}
              variant="ghost"
            />
          </div>
          {isOpen &&
            [withdrawal, deposit].map((message) => (
              <AppCard
                key={message.key}
                onPress={fromInbox && !message.isRecorded ? () => void recordMessage(message) : undefined}
                padding="px-12 py-10"
                raised={false}
              >
                <MessageLine isPlain={isPlain} message={message} />
              </AppCard>
            ))}
        </>
      }
      icon="swap_horiz"
      message={t(
        'برداشت از یک حساب و واریزِ هم‌مبلغ به حسابِ دیگرِ شما.',
        'A withdrawal from one account and a matching deposit into another.',
        'سحب من حساب وإيداع بالمبلغ نفسه في حساب آخر لك.',
      )}
      onPrimary={() => void record()}
      onSecondary={separate}
      primaryBusy={busy}
      primaryIcon="swap_horiz"
      primaryLabel={t('ثبت به‌عنوان انتقال', 'Record as transfer', 'تسجيل كتحويل')}
      secondaryLabel={t('جدا نگه‌دار', 'Keep separate', 'أبقهما منفصلتين')}
      title={t('احتمالاً یک انتقال', 'Looks like a transfer', 'يبدو أنه تحويل')}
    />
  );
}
