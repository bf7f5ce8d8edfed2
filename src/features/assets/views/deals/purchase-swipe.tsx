// A row that stands for one purchase: it can be deleted, and with it what was sold of nothing else.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { DaraeiKarbari } from '#core/model/records/daraei.ts';
import { useTexts } from '#core/state/language.ts';
import { SwipeToDelete, type SwipeToDeleteProps } from '#core/ui/lists/swipe-to-delete.tsx';
import { moneyWithProvider, purchaseRemoval, salesWithProvider } from '../../store/deals.ts';
import { goesAlongText } from '../texts.ts';

/**
 * Makes a purchase row swipeable, so that deleting it takes along the sales and money entries tied
 * to it. The sale ids are looked up first, because the search for the money entries needs them.
 * Both lists supply the ids that are also deleted and the counts in the confirmation, while the
 * removal itself is given just the purchase and the sale ids.
 */
export interface PurchaseSwipeProps
  extends Pick<SwipeToDeleteProps, 'actions' | 'onAction' | 'onPress' | 'bottomGap' | 'labelledBy' | 'children'> {
  purchase: DaraeiKarbari;
}

export function PurchaseSwipe({ purchase, ...row }: PurchaseSwipeProps) {
  const t = useTexts();
  const saleIds = useAtomValue(salesWithProvider)(purchase);
  const moneyIds = useAtomValue(moneyWithProvider)(purchase, saleIds);
  return (
    <SwipeToDelete
      {...row}
      alsoDeletes={[...saleIds, ...moneyIds]}
      canDelete={useAtomValue(permissionSetProvider).allows('daraei_delete')}
      confirmMessage={goesAlongText(t, { sales: saleIds.length, money: moneyIds.length })}
      deletedMessage={t('دارایی حذف شد', 'Asset deleted', 'تم حذف الأصل')}
      itemId={purchase.id}
      onDelete={purchaseRemoval(purchase, saleIds)}
    />
  );
}
