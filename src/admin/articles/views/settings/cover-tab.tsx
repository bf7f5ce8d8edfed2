// The picture at the head of an article. It is on the server at once, whatever is being written meanwhile.
import { useEditorState, useLongRequest, Waiting } from '#admin/editor/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { showErrorToast } from '#core/ui/messages/toast.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import { pickPhoto } from '#core/ui/pictures/pick-photo.ts';
import { tick } from '#core/ui/theme/motion.ts';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { load, removeCover, sendArticlePicture } from '../../store/articles.ts';
import { type Desk, savedOnce } from '../desk.ts';
import { largestPhoto } from '../pictures/add-picture.tsx';
import { ArticlePictureView } from '../pictures/thumbnail.tsx';
import { altHelp } from '../texts.ts';

/**
 * Two ways of saving meet here: choosing or removing a cover calls the server directly and then
 * loads the article again, while the alt text goes into the draft like other edits.
 */
export function CoverTab({ desk }: { desk: Desk }) {
  const { editor } = desk;
  const t = useTexts();
  const { draft, record } = useEditorState(editor);
  const { since, run, cancel } = useLongRequest<string>();
  // Null without a record or a cover; the preview then shows its icon and the remove button is
  // left out.
  const coverId = record?.coverId ?? null;
  const choose = async () => {
    // The upload needs an article id, so savedOnce comes before the gallery. Without an id the
    // gallery does not open, and the check below ends the call.
    const articleId = await savedOnce(desk);
    const photo = articleId && (await pickPhoto('gallery', largestPhoto));
    if (!photo) return;
    const sent = await run(async (options) => {
      const answer = await sendArticlePicture(articleId, 'cover', photo.picture, options);
      // Cancelling also gives a failed answer, but no error is shown for it.
      if (!answer.ok && !options.signal?.aborted) showErrorToast(answer.error);
      return answer;
    });
    if (sent) tick('light');
    // Also after a cancelled one: it may have arrived.
    await editor.act(load);
  };
  // The request is sent in onDismissed and not at the tap, so the cover stays visible until the
  // article has been loaded again.
  const remove = (id: string) =>
    showUndoMessage({
      text: t('جلد برداشته می‌شود', 'The cover is being removed', 'يُزال الغلاف'),
      icon: 'delete',
      tone: 'danger',
      async onDismissed() {
        const answer = await removeCover(id);
        if (!answer.ok) showErrorToast(answer.error);
        // Loads after a failure too, so that the tab shows what the server really has.
        await editor.act(load);
      },
    });
  // While a request runs, Waiting replaces the buttons, so a second upload cannot be started from
  // here. The alt text is cut to 400 code points: Array.from keeps an emoji whole, so 399 letters
  // and one emoji fit, where slicing the string itself would split the emoji in two.
  return (
    <>
      <div className="aspect-video overflow-hidden rounded-16">
        <ArticlePictureView alt={draft.coverAlt} id={coverId} />
      </div>
      <p className="text-caption text-text-muted">
        {t('۱۶:۹، دست‌کم ۱۲۰۰ پیکسل پهنا', '16:9, at least 1200 px wide', '16:9، بعرض 1200 بكسل على الأقل')}
      </p>
      {since === undefined ? (
        <div className="flex flex-wrap gap-8">
          <AppButton
            icon="upload"
            label={
              coverId
                ? t('عوض‌کردن جلد', 'Replace cover', 'استبدال الغلاف')
                : t('انتخاب جلد', 'Choose cover', 'اختيار الغلاف')
            }
            onPress={() => void choose()}
            variant="light"
          />
          {coverId && (
            <AppButton
              color={readableColorOf('danger')}
              icon="delete"
              label={t('برداشتن جلد', 'Remove cover', 'إزالة الغلاف')}
              onPress={() => remove(coverId)}
              variant="ghost"
            />
          )}
        </div>
      ) : (
        <Waiting label={t('در حال فرستادن…', 'Sending…', 'جارٍ الإرسال…')} onCancel={cancel} since={since} />
      )}
      <AppTextField
        helperText={t(...altHelp)}
        label={t('متن جایگزین جلد', 'Cover alt text', 'النص البديل للغلاف')}
        onChanged={(coverAlt) => editor.edit({ coverAlt: Array.from(coverAlt).slice(0, 400).join('') })}
        value={draft.coverAlt}
      />
    </>
  );
}
