// Photos of receipts and documents, which any record can carry.
import type { Feature } from '#core/navigation/index.ts';
import { offerRefusedPhotos } from './store/offer-refused.ts';

/**
 * The effect asks about photos that are already refused when it starts, asks again when others
 * join them, and returns the function that ends its listening.
 */
export const feature: Feature = { effects: [offerRefusedPhotos] };

export { photoCountText } from './logic/photo-count-text.ts';
export { usePhotoCount } from './store/photo-count.ts';
export { type HeldPhoto, photosOf } from './store/receipts.ts';
export { openReceipts } from './views/open-receipts.tsx';
export { PhotoCountChip } from './views/photo-count-chip.tsx';
export { ReceiptsField, type ReceiptsFieldProps, ReceiptsSection } from './views/receipts-section.tsx';
