// A row that stands for one purchase: it can be deleted, and with it what was sold of nothing else.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { DaraeiKarbari } from '#core/model/records/daraei.ts';
import { useTexts } from '#core/state/language.ts';
import { SwipeToDelete, type SwipeToDeleteProps } from '#core/ui/lists/swipe-to-delete.tsx';
import { purchaseRemoval, salesWithProvider } from '../../store/deals.ts';
import { salesGoText } from '../texts.ts';

export interface PurchaseSwipeProps
  extends Pick<SwipeToDeleteProps, 'actions' | 'onAction' | 'onPress' | 'bottomGap' | 'labelledBy' | 'children'> {
  purchase: DaraeiKarbari;
}

export function PurchaseSwipe({ purchase, ...row }: PurchaseSwipeProps) {
  const t = useTexts();
  const saleIds = useAtomValue(salesWithProvider)(purchase);
  return (
    <SwipeToDelete
      {...row}
      alsoDeletes={saleIds}
      canDelete={useAtomValue(permissionSetProvider).allows('daraei_delete')}
      confirmMessage={saleIds.length > 0 ? salesGoText(t) : undefined}
      deletedMessage={t('دارایی حذف شد', 'Asset deleted', 'تم حذف الأصل')}
      itemId={purchase.id}
      onDelete={purchaseRemoval(purchase, saleIds)}
    />
  );
}
