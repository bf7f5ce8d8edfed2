// Money came in that may be a purchase given back.
import { useAtomValue } from 'jotai';
import { usePlainMoney } from '#core/money/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { hiddenQuestionsProvider } from '#core/state/hidden-questions.ts';
import { useTexts } from '#core/state/language.ts';
import { LinkQuestion } from '#features/transactions/index.ts';
import { likelyReturnsProvider, linkReturn, returnQuestion } from '../store/returns.ts';

/** @param accountId only of that account */
export function ReturnQuestions({ accountId }: { accountId?: string | undefined }) {
  const t = useTexts();
  const money = usePlainMoney();
  const found = useAtomValue(likelyReturnsProvider);
  // Without an account id the returns of every account are asked about. With one, the account that
  // received the money decides, and the purchase may belong to another.
  return found
    .filter(({ back }) => accountId === undefined || back.hesabBankiId === accountId)
    .map(({ back, former }) => {
      // The amount is that of the money that came in, in its own currency; the purchase itself
      // goes to the question as its transaction. Saying yes links the two, and the second button
      // hides the question for good under a key made from the incoming transaction.
      const amount = money.own(back.mablagh, back.currencyId);
      return (
        <LinkQuestion
          id={`return-${back.id}`}
          key={back.id}
          link={() => linkReturn(appStore(), { back, former })}
          onSecondary={() => void appStore().set(hiddenQuestionsProvider, returnQuestion(back), 'forGood')}
          title={t(
            `${amount} به حسابت برگشت؛ پولِ این خرید بود؟`,
            `${amount} came back; was it the money of this purchase?`,
            `عاد ${amount} إلى حسابك؛ هل هو ثمن هذا الشراء؟`,
          )}
          transaction={former}
        />
      );
    });
}
