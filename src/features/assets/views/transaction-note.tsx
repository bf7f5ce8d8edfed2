// What the form of a recorded transaction says when it bought or sold an asset.
import { useAtomValue } from 'jotai';
import { idBehind } from '#core/model/ids.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { assetTypeProvider, dealsProvider } from '#core/money/assets.ts';
import { useTexts } from '#core/state/language.ts';
import { RecordNote } from '#core/ui/cards/record-note.tsx';

export function TransactionNote({ transaction }: { transaction: Transaction }) {
  const t = useTexts();
  // The id of the purchase or sale is worked out from the transaction's own id, so the same one is
  // looked for in both lists.
  const id = idBehind(transaction.id, 1);
  // While there are no deals yet, both searches find nothing and the note stays away; it appears
  // once they arrive.
  const deals = useAtomValue(dealsProvider);
  const purchase = deals?.purchases.find((held) => held.id === id);
  const sale = deals?.sales.find((held) => held.id === id);
  // Asked for even without a deal, since a hook can't be skipped; that is why the return for null
  // comes after it.
  const typeName = useAtomValue(assetTypeProvider((purchase ?? sale)?.daraeiTypeId ?? ''))?.name;
  if (!purchase && !sale) return null;
  // The type may not be found although the deal is, and the sentence still needs a name.
  const name = typeName ?? t('دارایی', 'Asset', 'أصل');
  return (
    <RecordNote icon="diamond">
      {purchase
        ? t(
            `خریدِ «${name}». اگر عوضش کنی یا حذفش کنی، آن خرید هم تغییر می‌کند.`,
            `Purchase of “${name}”. If you change or delete it, the purchase follows.`,
            `شراء «${name}». إن غيّرتها أو حذفتها تغيّر الشراء معها.`,
          )
        : t(
            `فروشِ «${name}». اگر عوضش کنی یا حذفش کنی، آن فروش هم تغییر می‌کند.`,
            `Sale of “${name}”. If you change or delete it, the sale follows.`,
            `بيع «${name}». إن غيّرتها أو حذفتها تغيّر البيع معها.`,
          )}
    </RecordNote>
  );
}
