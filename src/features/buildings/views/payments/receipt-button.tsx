// Shows the receipt of a payment on the whole screen.
import type { UnitShare } from '#core/model/records/building.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { openImageViewer } from '#core/ui/pictures/open-image-viewer.tsx';
import { loadReceipt } from '../../store/payments.ts';

/**
 * Asks only for the two fields it uses, so an own charge fits as well as a unit's share. The
 * receipt is fetched when the viewer calls load, not when the button appears. Whether there is a
 * receipt at all is for the caller to check, as the charge row does.
 */
export function ReceiptButton({ share }: { share: Pick<UnitShare, 'id' | 'receiptId'> }) {
  const t = useTexts();
  return (
    <AppButton
      icon="receipt"
      label={t('مشاهده رسید', 'View receipt', 'عرض الإيصال')}
      onPress={() => void openImageViewer({ items: [{ id: share.id, load: () => loadReceipt(share) }] })}
      size="sm"
      variant="ghost"
    />
  );
}
