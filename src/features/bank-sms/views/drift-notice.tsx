// On the page of an account: its bank says something else than the books, and this may be why.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { insightSentence } from '#core/model/insights/sentence.ts';
import { amountText } from '#core/model/money.ts';
import { roundAway } from '#core/model/round.ts';
import { currencyScaleProvider, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { GroupedListCard } from '#core/ui/lists/grouped-list-card.tsx';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { openTransactionForm, TransactionRow } from '#features/transactions/index.ts';
import { driftOf } from '../store/drift.ts';

/** What nobody may have written down. */
const missing: Readonly<Record<string, string>> = {
  'ins.balance.drift.less': 'hazine',
  'ins.balance.drift.more': 'daramad',
};

/**
 * Draws nothing while driftOf(accountId) has no drift to tell. Otherwise the insight's sentence is
 * shown, followed by the transactions the bank has told nothing of, if there are some, and a
 * button that opens a new transaction form filled in for the gap.
 */
export function DriftNotice({ accountId }: { accountId: string }) {
  const t = useTexts();
  const [language, money] = [useLanguage(), useMoney()];
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const drift = useAtomValue(driftOf(accountId));
  const scale = useAtomValue(currencyScaleProvider);
  // Decides only about the record button; the sentence and the untold rows are shown without it.
  const mayRecord = useAtomValue(permissionSetProvider).allows('transaction_create');
  // Returns only after the last hook, since React needs the same hooks in the same order on each
  // render.
  if (!drift) return null;
  const { insight, untold } = drift;
  // Only the two keys in the table give a type. With another key, or none, this is undefined and
  // the button stays away.
  const type = missing[insight.textKey ?? ''];
  // The insight's number is divided by the scale's factor before roundAway: 1,250,000 with a
  // factor of 10 gives 125,000. Without a scale the factor counts as 1 and no currency is filled
  // in; a missing number counts as 0.
  const record = (type: string) =>
    openTransactionForm({
      prefill: {
        ...{ type, accountId, currencyId: scale?.currencyId },
        amountText: amountText(roundAway((insight.fact.number ?? 0) / (scale?.factor ?? 1))),
      },
    });
  return (
    <section className="flex flex-col gap-8 rounded-12 bg-warning-soft p-12">
      <p className="text-caption">{insightSentence(insight.textKey!, insight.params, { language, money })}</p>
      {untold.length > 0 && (
        <>
          <p className="text-caption font-bold">
            {t('بانک از این‌ها چیزی نگفته:', 'The bank has told nothing of these:', 'لم يذكر البنك شيئًا عن هذه:')}
          </p>
          <GroupedListCard>
            {untold.map((transaction) => (
              <TransactionRow
                accountId={accountId}
                categoriesById={categoriesById}
                key={transaction.id}
                onPress={() => void openTransactionForm({ transaction })}
                transaction={transaction}
              />
            ))}
          </GroupedListCard>
        </>
      )}
      {type && mayRecord && (
        <div>
          <AppButton
            icon="add"
            label={t('ثبتِ آنچه جا افتاده', 'Record what is missing', 'سجّل ما ينقص')}
            onPress={() => void record(type)}
            size="sm"
            variant="light"
          />
        </div>
      )}
    </section>
  );
}
