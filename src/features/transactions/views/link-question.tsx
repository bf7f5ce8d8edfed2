// Asks whether a recorded transaction was the payment of something that fell due, and links the two.
import { useState } from 'react';
import type { Transaction } from '#core/model/records/transaction.ts';
import { useTexts } from '#core/state/language.ts';
import { OptionQuestionCard, type OptionQuestionCardProps } from '#core/ui/cards/option-question-card.tsx';
import { showSaveFailure } from '#core/ui/messages/toast.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { VarnuPickTransactionCard } from './varnu-pick-card.tsx';

/**
 * Turns a yes/no card into a linking step: the caller supplies the transaction and a link
 * callback, while the component looks after waiting, messages and the offer to undo. Pressing yes
 * calls link and keeps the card busy until it settles. A returned function becomes the action of
 * the undo message, undefined ends the step without a message from here, and a rejection goes to
 * showSaveFailure.
 */
type CardProps = Pick<OptionQuestionCardProps, 'id' | 'title' | 'onSecondary'> & Partial<OptionQuestionCardProps>;

export interface LinkQuestionProps extends Omit<CardProps, 'onPrimary' | 'busy' | 'body'> {
  transaction: Transaction;
  /** Completes with the way to undo it; with nothing when there was no linking it, which it has said then. */
  link: () => Promise<(() => Promise<unknown>) | undefined>;
}

/**
 * The rest of the props is spread after the default icons and labels, so a caller can replace
 * those, but before body, busy and onPrimary, which therefore stay under this component's control.
 */
export function LinkQuestion({ transaction, link, children, ...card }: LinkQuestionProps) {
  const t = useTexts();
  const [busy, setBusy] = useState(false);
  const run = async () => {
    tick();
    setBusy(true);
    try {
      const undo = await link();
      if (undo) {
        showUndoMessage({
          text: t(
            'وصل شد — تراکنشِ تازه‌ای ساخته نشد',
            'Linked — no new transaction was created',
            'تم الربط — لم تُنشأ معاملة جديدة',
          ),
          icon: 'link',
          tone: 'success',
          // The undo is pressed after run has left its try block, so a failure there needs a catch
          // of its own.
          onAction: () => undo().catch(showSaveFailure),
        });
      }
    } catch (error) {
      showSaveFailure(error);
    } finally {
      // Runs after a failure too, so that the question can be answered again.
      setBusy(false);
    }
  };
  return (
    <OptionQuestionCard
      icon="link"
      primaryIcon="link"
      primaryLabel={t('بله، وصلش کن', 'Yes, link it', 'نعم، اربطها')}
      secondaryLabel={t('نه', 'No', 'لا')}
      {...card}
      body={t(
        'وارنو این تراکنشِ ثبت‌شده را پیدا کرد. اگر همین است فقط وصلش می‌کنیم — تراکنشِ تازه‌ای ساخته نمی‌شود.',
        'Varnu found this recorded transaction. If it’s the one, we just link it — no new transaction is created.',
        'وجد وارنو هذه المعاملة المسجّلة. إن كانت هي فسنربطها فقط — دون إنشاء معاملة جديدة.',
      )}
      busy={busy}
      onPrimary={() => void run()}
    >
      <VarnuPickTransactionCard transaction={transaction} />
      {children}
    </OptionQuestionCard>
  );
}
