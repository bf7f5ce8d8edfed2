/*
 * Shows one picture slot of an article as a card and lets a person fill it with a pasted picture,
 * a file or a generated one. Pasted and clipboard pictures are first held for a yes or no, while a
 * chosen file is uploaded at once; both end in the same upload. Uploading, drawing and recomposing
 * a cover share one long request, whose running state locks the fields and replaces the buttons.
 * The alt text is saved apart from it, with a request and a busy state of its own.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { asWritten, useEditorState, Waiting } from '#admin/editor/index.ts';
import { aiErrorText } from '#core/model/ai-errors.ts';
import type { TextTriple } from '#core/model/language.ts';
import { type ArticlePicture, type CoverLayout, coverLayouts } from '#core/model/records/article-picture.ts';
import { words } from '#core/model/words.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { copyText } from '#core/ui/messages/sharing.ts';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { pickPhoto } from '#core/ui/pictures/pick-photo.ts';
import { redrawn } from '#core/ui/pictures/redraw.ts';
import { useBlobUrl } from '#core/ui/pictures/use-blob-url.ts';
import { describePicture, drawPicture, recomposeCover, uploadPicture, type Wish } from '../../store/pictures.ts';
import type { Desk } from '../desk.ts';
import { largestPhoto } from './add-picture.tsx';
import { ArticlePictureView } from './thumbnail.tsx';
import { usePicture } from './use-picture.ts';

/**
 * With showsPrompt the card is for taking the prompt elsewhere: it shows and copies the prompt and
 * still accepts a picture, but the fields, the facts and the button for generating are gone.
 */
interface PictureCardProps {
  desk: Desk;
  slot: ArticlePicture;
  showsPrompt: boolean;
}

/**
 * Keyed by CoverLayout, so a new layout can't be compiled without its label.
 */
const layoutTexts: Readonly<Record<CoverLayout, TextTriple>> = {
  side: ['کناری', 'Side', 'جانبي'],
  card: ['کارت', 'Card', 'بطاقة'],
  band: ['نوار', 'Band', 'شريط'],
};

/**
 * Labels for the same wait. Recomposing a cover runs under this one too, since only an upload sets
 * isSending.
 */
const drawing: TextTriple = ['در حال ساختن…', 'Generating…', 'جارٍ الإنشاء…'];
const sending: TextTriple = ['در حال فرستادن…', 'Uploading…', 'جارٍ الرفع…'];
const altText: TextTriple = ['متن جایگزین', 'Alt text', 'النص البديل'];
/**
 * Counted by splitting at white space, so six words bring up the error text. An empty field splits
 * into one empty piece and passes. The messages spell out five in each language and must change
 * along with this number.
 */
const mostWords = 5;

/**
 * The cover and the other pictures share this card but differ in their words: a cover has
 * headline, highlight, subtitle and layout, any other picture a short text inside the image.
 */
export function PictureCard({ desk, slot, showsPrompt }: PictureCardProps) {
  const t = useTexts();
  const { record } = useEditorState(desk.editor);
  const { since, run, cancel } = usePicture(desk, slot);
  // The slot fills these fields only when the card first appears. If the slot changes later, what
  // has been typed stays. The prompt starts empty on purpose of its hint: empty means that the
  // current prompt is kept.
  const [wish, setWish] = useState<Wish>({
    prompt: '',
    promptEn: slot.promptEn,
    headline: slot.headline ?? '',
    highlight: slot.highlight ?? '',
    subtitle: slot.subtitle ?? '',
    textInImage: slot.textInImage ?? '',
  });
  // Null until someone presses a chip. The chips then show the slot's own template, or "side" if
  // it has none, while recomposing sends the null along, so an untouched choice can be told from a
  // made one.
  const [layout, setLayout] = useState<CoverLayout | null>(null);
  // A picture that waits for the answer in Pasted; nothing of it has been sent yet.
  const [pasted, setPasted] = useState<Blob>();
  // Only picks the label of the wait. Whether the card is busy comes from since.
  const [isSending, setSending] = useState(false);
  // Slot 0 is the cover, all others belong to the text.
  const isCover = slot.slot === 0;
  const isBusy = since !== undefined;
  const isDone = slot.status === 'done';
  // Merges into the state as held at that moment, so two changes in a row don't undo each other.
  const change = (part: Partial<Wish>) => setWish((held) => ({ ...held, ...part }));
  const { headline, highlight, subtitle, textInImage } = wish;
  // The highlight must occur in the headline letter for letter. With the headline "Ten quiet
  // rooms", "quiet " is right because its spaces are trimmed, while "Quiet" is wrong. An empty
  // highlight is always right. While it is wrong a cover can't be recomposed.
  const isHighlightWrong = !headline.includes(highlight.trim());
  // The flag is set before the request starts, so the wait is labelled as an upload from the
  // outset, and taken back afterwards so that a later drawing gets its own label.
  const upload = async (picture: Blob) => {
    setSending(true);
    await run((options) => uploadPicture(slot.articleId, slot.slot, picture, options));
    setSending(false);
  };
  // No second look is asked for here, unlike with a pasted picture. Without a photo nothing
  // happens.
  const pick = async () => {
    const photo = await pickPhoto('gallery', largestPhoto);
    if (photo) await upload(photo.picture);
  };
  // Sends the English prompt only if it was changed. With "a red door" in the slot, "a red door "
  // is the same after trimming and is left out, while "a blue door" goes along. The words depend
  // on the kind of slot, so a cover never sends a text for inside the image, nor another picture a
  // headline.
  const draw = () => {
    const { promptEn, ...rest } = wish;
    const planned = promptEn.trim() === slot.promptEn ? {} : { promptEn };
    const words = isCover ? { headline, highlight, subtitle } : { textInImage };
    return run((options) => drawPicture(slot.id, { prompt: rest.prompt, ...planned, ...words }, options));
  };
  // The cover is read from the article's record, so it follows the editor's state; other pictures
  // carry their own attachment. Either may be missing, and then no picture is drawn even if the
  // slot is done.
  const shownId = isCover ? (record?.coverId ?? null) : slot.attachmentId;
  // An empty English prompt falls back to the other one. This is the prompt held by the slot, not
  // what is being typed below.
  const prompt = slot.promptEn || slot.prompt;
  // The cover counts as the first picture, so slot 1 is called "Image 2".
  const name = isCover
    ? t('جلد', 'Cover', 'الغلاف')
    : t(`تصویر ${slot.slot + 1}`, `Image ${slot.slot + 1}`, `الصورة ${slot.slot + 1}`);
  // Pasting works on the whole card, even during a request. At the bottom the wait comes before
  // the pasted picture and that before the buttons, so a picture pasted meanwhile is offered once
  // the request is over.
  return (
    <PasteArea onPicture={setPasted}>
      <AppCard padding="flex flex-col gap-12 p-14" raised={false} variant="soft">
        <div className="flex items-center gap-8">
          <h3 className="grow text-body-large font-bold">{name}</h3>
          {showsPrompt ? (
            <AppButton
              disabled={!prompt}
              icon="content_copy"
              iconOnly
              label={t('کپی پرامپت', 'Copy prompt', 'نسخ الوصف')}
              onPress={() => void copyText(prompt, t('پرامپت کپی شد', 'Prompt copied', 'نُسخ الوصف'))}
              size="sm"
              variant="ghost"
            />
          ) : (
            <StatusChip
              icon={isDone ? 'check_circle' : 'radio_button_unchecked'}
              label={isDone ? t('آماده', 'Uploaded', 'جاهزة') : t('مانده', 'Pending', 'معلّقة')}
              variant={isDone ? 'success' : 'neutral'}
            />
          )}
        </div>
        {showsPrompt ? (
          <p className="text-body select-text" dir="auto">
            {prompt || t('هنوز پرامپتی ساخته نشده', 'No prompt generated yet', 'لم يُنشأ وصف بعد')}
          </p>
        ) : (
          <>
            {isDone && shownId && (
              <div className={`overflow-hidden rounded-12 ${isCover ? 'aspect-video' : 'aspect-4/3'}`}>
                <ArticlePictureView alt={slot.alt} id={shownId} />
              </div>
            )}
            {slot.error && <p className="text-caption text-danger">{t(...aiErrorText(slot.error))}</p>}
            <Facts slot={slot} />
            <AltText slot={slot} />
            <div className="flex flex-col gap-12" inert={isBusy}>
              {isCover ? (
                <>
                  <AppTextField
                    label={t('تیتر', 'Headline', 'العنوان الرئيسي')}
                    onChanged={(next) => change({ headline: next })}
                    value={headline}
                  />
                  <AppTextField
                    errorText={
                      isHighlightWrong
                        ? t('باید در تیتر باشد', 'Must be inside the headline', 'يجب أن يكون داخل العنوان')
                        : undefined
                    }
                    label={t('بخش برجسته', 'Highlight', 'الجزء البارز')}
                    onChanged={(next) => change({ highlight: next })}
                    value={highlight}
                  />
                  <AppTextField
                    label={t('زیرتیتر', 'Subtitle', 'العنوان الفرعي')}
                    onChanged={(next) => change({ subtitle: next })}
                    value={subtitle}
                  />
                  <div className="flex flex-wrap gap-8">
                    {coverLayouts.map((one) => (
                      <ChoiceChip
                        key={one}
                        label={t(...layoutTexts[one])}
                        onPress={() => setLayout(one)}
                        selected={one === (layout ?? slot.template ?? 'side')}
                      />
                    ))}
                  </div>
                  {isDone && (
                    <AppButton
                      disabled={isHighlightWrong}
                      fullWidth
                      icon="dashboard"
                      label={t('چیدن دوباره‌ی جلد', 'Recompose cover', 'إعادة تركيب الغلاف')}
                      onPress={() =>
                        void run((options) =>
                          recomposeCover(
                            slot.id,
                            {
                              template: layout,
                              headline: headline.trim(),
                              highlight: highlight.trim(),
                              subtitle: subtitle.trim(),
                            },
                            options,
                          ),
                        )
                      }
                      variant="outline"
                    />
                  )}
                </>
              ) : (
                <AppTextField
                  errorText={
                    textInImage.trim().split(/\s+/).length > mostWords
                      ? t('حداکثر پنج کلمه', 'Up to five words', 'خمس كلمات كحد أقصى')
                      : undefined
                  }
                  helperText={t(
                    'فقط مدل‌هایی که متن می‌نویسند به کارش می‌برند؛ حداکثر پنج کلمه.',
                    'Only used by text-capable models; up to five words.',
                    'تستخدمه النماذج القادرة على الكتابة فقط؛ خمس كلمات كحد أقصى.',
                  )}
                  label={t('متن داخل تصویر', 'Text in image', 'النص داخل الصورة')}
                  onChanged={(next) => change({ textInImage: next })}
                  value={textInImage}
                />
              )}
              <CollapsibleSection icon="edit" title={t('ویرایش پرامپت', 'Edit prompt', 'تعديل الوصف')}>
                <div className="flex flex-col gap-12">
                  <AppTextField
                    hint={t(
                      'خالی بگذار تا همان پرامپت بماند',
                      'Leave empty to reuse the current prompt',
                      'اتركه فارغًا لإبقاء الوصف الحالي',
                    )}
                    label={t('پرامپت فارسی', 'Persian prompt', 'الوصف بالفارسية')}
                    maxLines={4}
                    onChanged={(next) => change({ prompt: next })}
                    value={wish.prompt}
                  />
                  <AppTextField
                    label={t('پرامپت انگلیسی (پیشرفته)', 'English prompt (advanced)', 'الوصف بالإنجليزية (متقدم)')}
                    maxLines={4}
                    onChanged={(next) => change({ promptEn: next })}
                    textDirection="ltr"
                    value={wish.promptEn}
                  />
                </div>
              </CollapsibleSection>
            </div>
          </>
        )}
        {isBusy ? (
          <Waiting label={t(...(isSending ? sending : drawing))} onCancel={cancel} since={since} />
        ) : pasted ? (
          <Pasted
            onDone={(isWanted) => {
              // Either answer removes the preview. The upload below still has its picture, because
              // this function holds the value from when it was drawn.
              setPasted(undefined);
              if (isWanted) void upload(pasted);
            }}
            picture={pasted}
          />
        ) : (
          <div className="flex flex-wrap gap-8">
            <AppButton
              icon="content_paste"
              label={t('چسباندن', 'Paste from clipboard', 'لصق من الحافظة')}
              onPress={async () => setPasted(await pictureOnClipboard())}
              size="sm"
              variant="outline"
            />
            <AppButton
              icon="upload"
              label={t('انتخاب فایل', 'Choose file', 'اختيار ملف')}
              onPress={() => void pick()}
              size="sm"
              variant="outline"
            />
            {!showsPrompt && (
              <AppButton
                icon="auto_awesome"
                label={
                  isDone
                    ? t('ساختن دوباره', 'Regenerate', 'إعادة الإنشاء')
                    : t('ساختن هوشمند', 'Generate with AI', 'إنشاء بالذكاء الاصطناعي')
                }
                onPress={() => void draw()}
                size="sm"
                variant="outline"
              />
            )}
          </div>
        )}
      </AppCard>
    </PasteArea>
  );
}

/**
 * Lines without a value are dropped, so a slot that has none shows nothing. The model is named
 * only where the picture came from AI; its name is filled into the finished sentence by asWritten
 * rather than by the template itself.
 */
function Facts({ slot: { placement, purpose, model, source } }: { slot: ArticlePicture }) {
  const t = useTexts();
  const facts = [
    source === 'ai' && model && asWritten(t('مدل: {model}', 'Model: {model}', 'النموذج: {model}'), { model }),
    placement && t(`جا: ${placement}`, `Placement: ${placement}`, `الموضع: ${placement}`),
    purpose && t(`برای: ${purpose}`, `Purpose: ${purpose}`, `الغرض: ${purpose}`),
  ].filter(Boolean);
  return facts.map((fact) => (
    <p className="text-caption text-text-muted" key={String(fact)}>
      {fact}
    </p>
  ));
}

/** Readers get it where the text has none of its own. */
function AltText({ slot }: { slot: ArticlePicture }) {
  // Switches between reading and editing by one value: undefined means reading, any string means
  // editing. An empty string therefore is a field that has been cleared, and the check below must
  // compare with undefined and not just test for truth.
  const t = useTexts();
  const [edited, setEdited] = useState<string>();
  const [isBusy, setBusy] = useState(false);
  // While reading, the text comes from the slot. A missing one is shown as a warning, and there is
  // nothing to copy then.
  if (edited === undefined) {
    return (
      <div className="flex items-center gap-4">
        <p className={`whole-words grow text-body ${slot.alt ? '' : 'text-warning'}`} dir="auto">
          <span className="block text-caption text-text-muted">{t(...altText)}</span>
          {slot.alt || t('این تصویر متن جایگزین ندارد', 'This image has no alt text', 'ليس لهذه الصورة نص بديل')}
        </p>
        <AppButton
          icon="edit"
          iconOnly
          label={t('ویرایش متن جایگزین', 'Edit alt text', 'تعديل النص البديل')}
          onPress={() => setEdited(slot.alt)}
          size="sm"
          variant="ghost"
        />
        <AppButton
          disabled={!slot.alt}
          icon="content_copy"
          iconOnly
          label={t('کپی متن جایگزین', 'Copy alt text', 'نسخ النص البديل')}
          onPress={() => void copyText(slot.alt)}
          size="sm"
          variant="ghost"
        />
      </div>
    );
  }
  // The field closes only after the server has accepted the text. On failure it stays open with
  // everything typed, so saving can be tried again. As this comes after the early return, edited
  // is known to be a string here.
  const save = async () => {
    setBusy(true);
    const answer = await describePicture(slot.id, edited.trim());
    setBusy(false);
    if (answer.ok) setEdited(undefined);
    else showErrorToast(answer.error);
  };
  return (
    <div className="flex flex-col gap-8">
      <AppTextField enabled={!isBusy} label={t(...altText)} onChanged={setEdited} value={edited} />
      <div className="flex gap-8">
        <AppButton label={t(...words.save)} loading={isBusy} onPress={() => void save()} size="sm" />
        <AppButton
          disabled={isBusy}
          label={t(...words.cancel)}
          onPress={() => setEdited(undefined)}
          size="sm"
          variant="ghost"
        />
      </div>
    </div>
  );
}

/**
 * Shows a pasted picture before it is sent. Both buttons report through onDone and change nothing
 * themselves; the card clears the picture and starts the upload.
 */
function Pasted({ picture, onDone }: { picture: Blob; onDone: (isWanted: boolean) => void }) {
  const t = useTexts();
  return (
    <div className="flex flex-col gap-8">
      <p className="text-caption text-text-muted">
        {t('تصویر چسبانده‌شده', 'Pasted image preview', 'معاينة الصورة الملصقة')}
      </p>
      <img alt="" className="h-[8.75rem] w-full rounded-12 object-cover" src={useBlobUrl(picture)} />
      <div className="flex gap-8">
        <AppButton
          icon="upload"
          label={t('فرستادن تصویر', 'Upload image', 'رفع الصورة')}
          onPress={() => onDone(true)}
          size="sm"
        />
        <AppButton label={t(...words.cancel)} onPress={() => onDone(false)} size="sm" variant="ghost" />
      </div>
    </div>
  );
}

/** Takes the pictures that are pasted while something in it has the focus; texts go where they belong. */
function PasteArea({ onPicture, children }: { onPicture: (picture: Blob) => void; children: ReactNode }) {
  const area = useRef<HTMLDivElement>(null);
  // A paste event bubbles, so one listener on the outer element also hears what is pasted into the
  // fields inside. The effect runs again whenever onPicture changes; the card passes a state
  // setter, which React keeps the same, so the listener is set once.
  useEffect(() => {
    const paste = async (event: ClipboardEvent) => {
      // Takes the first image and ignores other files. Without one the function returns before
      // preventDefault, so pasted text still lands in the field.
      const file = [...(event.clipboardData?.files ?? [])].find(({ type }) => type.startsWith('image/'));
      if (!file) return;
      // Must happen before the await below: once the handler has given up control, the browser
      // goes on with its own paste and it is too late to stop it.
      event.preventDefault();
      // Nothing goes along but what one sees.
      onPicture(await redrawn(file, largestPhoto));
    };
    // Kept in a constant so that the cleanup removes the listener from the very element it was
    // added to. The ref is filled by then, since React sets refs before it runs effects.
    const node = area.current!;
    node.addEventListener('paste', paste);
    return () => node.removeEventListener('paste', paste);
  }, [onPicture]);
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: with the focus on the card a pasted picture is meant for it
    <div className="rounded-16" ref={area} tabIndex={0}>
      {children}
    </div>
  );
}

/** Needs a safe address and a permission; where that is missing, Ctrl+V works all the same. */
async function pictureOnClipboard(): Promise<Blob | undefined> {
  // One catch serves a missing clipboard object, a refused permission and a picture that can't be
  // read or redrawn; each leads to the hint about Ctrl+V.
  try {
    for (const item of await navigator.clipboard.read()) {
      // An item can hold the same content in several types. The first image type of the first item
      // that has one wins, and items with only text are passed over.
      const type = item.types.find((name) => name.startsWith('image/'));
      // The await after return is needed: without it a failed redraw would leave this function as
      // a rejection instead of reaching the catch.
      if (type) return await redrawn(await item.getType(type), largestPhoto);
    }
    // Reached only when reading was allowed but no item had an image.
    showToast({
      kind: 'info',
      title: tr('عکسی در حافظه نیست', 'No image on the clipboard', 'لا توجد صورة في الحافظة'),
    });
  } catch {
    showToast({
      kind: 'info',
      title: tr(
        'مرورگر اجازه نداد؛ روی کارت بزن و Ctrl+V را فشار بده.',
        'The browser didn’t allow it; tap the card and press Ctrl+V.',
        'لم يسمح المتصفح؛ اضغط على البطاقة ثم Ctrl+V.',
      ),
    });
  }
  // The card stores this result as it is, so undefined simply leaves the buttons in place.
  return undefined;
}
