// The photos of a record on the whole screen, where they can be saved, shared and deleted.
import { loadPicture } from '#core/live/pictures.ts';
import type { PhotoSubject } from '#core/model/photo-subjects.ts';
import { words } from '#core/model/words.ts';
import { tr } from '#core/state/language.ts';
import { detaching } from '#core/storage/index.ts';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { saveFile, shareFile } from '#core/ui/messages/sharing.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { deleteWithUndo } from '#core/ui/messages/undo.tsx';
import type { ViewerItem } from '#core/ui/pictures/image-viewer.tsx';
import { openImageViewer } from '#core/ui/pictures/open-image-viewer.tsx';
import { photoFileName } from '../logic/file-name.ts';
import { receiptTextsOf } from '../logic/texts.ts';
import type { HeldPhoto, Receipt } from '../store/receipts.ts';

/** Gives true when the photo is on its way out; it is back when the person takes that back, which `restore` hears. */
export async function deleteReceipt(subject: PhotoSubject, receipt: Receipt, restore = () => {}): Promise<boolean> {
  const texts = receiptTextsOf(subject);
  const isSure = await showConfirmSheet({
    title: tr('حذف شود؟', 'Delete this?', 'هل تريد الحذف؟'),
    message: tr(...texts.deleteQuestion),
    confirmLabel: tr(...words.delete),
    destructive: true,
  });
  // False tells the viewer that nothing was removed; detaching has not been called by then.
  if (!isSure) return false;
  const deletion = detaching(receipt);
  // Puts the photo back on the screen first and then takes back the deletion itself, whose result
  // is handed on to the undo.
  const takeBack = () => {
    restore();
    return deletion.takeBack();
  };
  // takeBack has to follow the spread, or the one of the deletion would replace it and the viewer
  // would never hear of the undo.
  deleteWithUndo({ ids: [receipt.id], message: tr(...texts.deleted), commit: { ...deletion, takeBack } });
  // Does not wait for the time to undo to pass: the viewer can drop the photo right away and gets
  // it again through restore.
  return true;
}

export interface ShownPhotos {
  readonly subject: PhotoSubject;
  readonly receipts: readonly Receipt[];
  /** Those of a form that is still open, with what takes one out of it. */
  readonly held: readonly HeldPhoto[];
  readonly letGo?: ((id: string) => void) | undefined;
}

/**
 * start counts through the stored photos first and then the held ones. With 2 stored and 3 held
 * photos, the first held one has place 2.
 */
export function viewReceipts({ subject, receipts, held, letGo }: ShownPhotos, start: number): Promise<void> {
  const names = new Map([
    ...receipts.map(({ id, fileName }) => [id, fileName] as const),
    ...held.map(({ id, name }) => [id, name] as const),
  ]);
  // Must keep the order in which the tiles are laid out, because start is a place in this list.
  const items: ViewerItem[] = [
    ...receipts.map(({ id, isWaiting }) => ({
      id,
      load: () => loadPicture(id),
      note: isWaiting ? waitsForNetwork() : undefined,
    })),
    ...held.map(({ id, picture }) => ({
      id,
      // A held picture is there already; async only gives it the promise that a load returns.
      load: async () => picture,
      note: tr(...receiptTextsOf(subject).waitsForSaving),
    })),
  ];
  return openImageViewer({
    items,
    start,
    async onDelete({ id }, restore) {
      // Looked up by id, not by place, as places shift once a photo has been taken out.
      const receipt = receipts.find((other) => other.id === id);
      if (receipt) return deleteReceipt(subject, receipt, restore);
      // A held photo goes without a question or an undo, and restore is not used: no record has it
      // yet.
      letGo?.(id);
      return true;
    },
    onSave: async ({ id }, picture) => saveFile(await fileOf(picture, names.get(id) ?? '')),
    async onShare({ id }, picture) {
      // Covers making the file as well as sharing it, so a failure of either ends in the same
      // message.
      try {
        await shareFile(await fileOf(picture, names.get(id) ?? ''));
      } catch {
        showToast({
          kind: 'danger',
          title: tr('اشتراک‌گذاری رسید انجام نشد', 'Couldn’t share the receipt', 'تعذّرت مشاركة الإيصال'),
        });
      }
    },
  });
}

/**
 * A function, so that the text is chosen when the viewer opens and not when the module loads.
 */
const waitsForNetwork = () =>
  tr(
    'هنوز آپلود نشده؛ با وصل‌شدن اینترنت فرستاده می‌شود',
    'Not uploaded yet; it is sent once there is a connection',
    'لم يُرفع بعد؛ سيُرسل عند توفّر الاتصال',
  );

/** Under the name that fits what it holds. */
export async function fileOf(picture: Blob, name: string): Promise<File> {
  // Only the first 16 bytes are read, to name the file by its content without loading a large
  // photo twice. A shorter file simply gives fewer bytes.
  const beginning = new Uint8Array(await picture.slice(0, 16).arrayBuffer());
  return new File([picture], photoFileName(beginning, name, tr('رسید', 'receipt', 'إيصال')), { type: picture.type });
}
