// How many photos of receipts a payment has; a tap shows them.
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { openReceipts, PhotoCountChip, usePhotoCount } from '#features/files/index.ts';
import { receiptsPlaceOf } from '../../store/changes.ts';

export function PaymentPhotos({ plan, itemId }: { plan: Aghsat; itemId: string }) {
  const place = receiptsPlaceOf(plan, itemId);
  const count = usePhotoCount(place, plan.items.find(({ id }) => id === place)?.madrakCount ?? 0);
  return <PhotoCountChip count={count} onPress={() => void openReceipts('aghsatPardakht', place)} />;
}
