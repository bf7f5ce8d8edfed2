// What can be done with one picture of an article. Every way ends with "Cancel" and with the sheet; what may have reached the
// server before is read anew.
import { useLongRequest } from '#admin/editor/index.ts';
import type { ArticlePicture } from '#core/model/records/article-picture.ts';
import type { ApiResult, RequestOptions } from '#core/network/index.ts';
import { tr } from '#core/state/language.ts';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { placePicture } from '../../logic/place-picture.ts';
import { load, pictureAddress } from '../../store/articles.ts';
import { attachPicture, renewPictures } from '../../store/pictures.ts';
import type { Desk } from '../desk.ts';

/**
 * The caller passes run a function that sends the request and answers with an attachment id; run
 * then puts that picture in its place and reads everything again. The editor must have a record by
 * now.
 */
export function usePicture({ editor, field }: Desk, slot: ArticlePicture) {
  const request = useLongRequest<string>();
  const articleId = editor.state.record!.id;
  // Slot 0 is the cover, which belongs to the article record, so the article itself is loaded
  // again as well as the list.
  const renew = async () => {
    // What is being written stays.
    if (slot.slot === 0) await editor.act(load);
    await renewPictures(articleId);
  };

  // The cover has no place in the text, so slot 0 stops here.
  async function put(attachmentId: string) {
    if (slot.slot === 0) return;
    const { attachmentId: earlierId, alt } = slot;
    const placing = { slot: slot.slot, earlierId, address: pictureAddress(attachmentId), alt };
    const placed = placePicture(field()?.selected.text ?? editor.state.draft.content, placing);
    const { length } = placed.text;
    // Both ends are the text's length, which leaves the cursor at the end with nothing selected.
    field()?.run(() => ({ text: placed.text, from: length, to: length }));
    if (placed.isAppended) {
      showToast({
        kind: 'info',
        title: tr(
          'جای این تصویر در متن نبود؛ آخر متن گذاشته شد.',
          'The text had no place for this picture; it now stands at the end.',
          'لم يكن في النص مكان لهذه الصورة؛ وُضعت في نهايته.',
        ),
      });
    }
    // A failure here is reported, but the change to the text stays.
    const answer = await attachPicture(slot.id, attachmentId);
    if (!answer.ok) showErrorToast(answer.error);
  }

  return {
    since: request.since,
    async run(send: (options: RequestOptions) => Promise<ApiResult<string>>) {
      const attachmentId = await request.run(async (options) => {
        const answer = await send(options);
        // A cancelled request also comes back as not ok; the user asked for that, so no error is
        // shown.
        if (!answer.ok && !options.signal?.aborted) showErrorToast(answer.error);
        return answer;
      });
      if (attachmentId) {
        tick('light');
        await put(attachmentId);
      }
      // Waits for put, so that the new list already reflects the attachment.
      await renew();
    },
    cancel: request.cancel,
  };
}
