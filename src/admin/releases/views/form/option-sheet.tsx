// The title of a download button and, for a link of our own, its address.
import type { TextTriple } from '#core/model/language.ts';
import type { DownloadLink } from '#core/model/records/release.ts';
import { type LinkError, linkErrorOf, linkKindOf, longestLabel } from '#core/model/releases.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { http, https, wayOf, whoSees } from '../texts.ts';

/**
 * The type demands a text for each LinkError, so a new kind of error does not compile until it has
 * one here. The rows of the list show the same texts as warnings. The limit in the text is
 * longestLabel itself, so the two cannot drift apart.
 */
export const linkErrorTexts: Readonly<Record<LinkError, TextTriple>> = {
  labelRequired: ['عنوان دکمه الزامی است', 'Button title is required', 'عنوان الزر مطلوب'],
  labelTooLong: [
    `حداکثر ${longestLabel} کاراکتر`,
    `At most ${longestLabel} characters`,
    `${longestLabel} حرفًا كحد أقصى`,
  ],
  urlInvalid: [
    `آدرس کامل با ${http} یا ${https} وارد کنید`,
    `Enter a full address starting with ${http} or ${https}`,
    `أدخل عنوانًا كاملًا يبدأ بـ ${http} أو ${https}`,
  ],
};

/** Completes with the edited link, or with nothing when the sheet is left. */
export const showOptionSheet = (link: DownloadLink, isNew: boolean) =>
  showAppSheet<DownloadLink>(() => <OptionSheet isNew={isNew} opened={link} />);

/**
 * Edits a draft; the opened link is not altered. isNew changes the heading alone, and that heading
 * can say custom link because addOption opens the sheet for the kind url only.
 */
function OptionSheet({ opened, isNew }: { opened: DownloadLink; isNew: boolean }) {
  const t = useTexts();
  const [link, setLink] = useFormState(opened);
  const kind = linkKindOf(link.kind);
  // One error at a time: urlInvalid belongs to the address, and the others belong to the title.
  // The name under missing and the text below a field both follow from this split.
  const error = linkErrorOf(link);
  // The button's usual text in the three languages. It is shown as what an empty title leads to,
  // except for a custom link, whose title is required.
  const usual = wayOf(link).button;
  const titleName = t('عنوان دکمه', 'Button title', 'عنوان الزر');
  const addressName = t('آدرس لینک', 'Link address', 'عنوان الرابط');
  // Saving sends nothing to the server. It gives back the draft with title and address trimmed,
  // and the caller puts that into its list. Fields keep the spaces while someone types, since
  // trimming happens only here.
  return (
    <FormSheet
      missing={error ? [error === 'urlInvalid' ? addressName : titleName] : []}
      save={async () => ({ ...link, label: link.label.trim(), url: link.url.trim() })}
      title={
        isNew
          ? t('لینک دلخواه', 'Custom link', 'رابط مخصص')
          : t('ویرایش راه دریافت', 'Edit download option', 'تعديل طريقة التنزيل')
      }
    >
      <AppTextField
        errorText={error && error !== 'urlInvalid' ? t(...linkErrorTexts[error]) : null}
        helperText={kind === 'url' ? null : t(`خالی = «${usual[0]}»`, `Empty = “${usual[1]}”`, `فارغ = «${usual[2]}»`)}
        label={titleName}
        onChanged={(label) => setLink({ ...link, label })}
        required={kind === 'url'}
        value={link.label}
      />
      {kind === 'url' && (
        <AppTextField
          errorText={error === 'urlInvalid' ? t(...linkErrorTexts.urlInvalid) : null}
          hint="https://"
          keyboardType="url"
          label={addressName}
          onChanged={(url) => setLink({ ...link, url })}
          required
          textDirection="ltr"
          value={link.url}
        />
      )}
      <p className="text-caption text-text-muted">{t(...whoSees(kind))}</p>
    </FormSheet>
  );
}
