// The address of the app's page in one store.
import { isStorePage } from '#core/model/releases.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { openExternalLink } from '#core/ui/buttons/external-link.ts';
import { NotesBox } from '#core/ui/cards/notes-box.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { saySaved } from '../../common/index.ts';
import { type StoreLink, saveStoreLink } from '../store/store-links.ts';
import { https, ways, whoSees } from './texts.ts';

/**
 * The link is captured when the sheet opens, so a renewal of the store links behind it does not
 * change what is being edited.
 */
export const showStoreLinkSheet = (link: StoreLink) => showAppSheet<void>(() => <StoreLinkSheet link={link} />);

/**
 * One test of the trimmed address steers the whole sheet: while it fails, the field counts as
 * missing, the error text shows and the link cannot be opened.
 */
function StoreLinkSheet({ link }: { link: StoreLink }) {
  const { store, url, defaultUrl, domain } = link;
  const t = useTexts();
  // Starts from the address in use now, be it a custom one or the default.
  const [typed, setTyped] = useFormState(url);
  // Tied to the text as typed; the resulting id goes along with the save as opId.
  const opId = useAttempt(typed);
  // Spaces around a pasted address are dropped for checking, opening and saving, but stay in the
  // field, so the text does not jump while someone types.
  const address = typed.trim();
  // Judged for this store: the store is passed along because a page that fits one of them need not
  // fit the other.
  const isValid = isStorePage(store, address);
  // Hides the reset button when there is nothing to reset, as it also is for a store without a
  // default address.
  const isUsual = address === defaultUrl;
  // Taken apart because each language builds its title in its own way: the name comes last in
  // Persian and Arabic but first in English.
  const [fa, en, ar] = ways[store].name;
  const fieldName = t('آدرس صفحه‌ی اپ', 'App page address', 'عنوان صفحة التطبيق');
  // dataOrThrow turns a failed answer into an exception, so the form sheet sees the save as failed
  // and does not go on to saySaved; void drops the data, which is not used. The signal is passed
  // through so that the sheet can break off the request. Reset only puts the default address into
  // the field: it then runs through the same test, and nothing is sent until the form is saved.
  return (
    <FormSheet
      missing={isValid ? [] : [fieldName]}
      onSaved={saySaved}
      save={async (signal) => void dataOrThrow(await saveStoreLink(link, address, { opId, signal }))}
      title={t(`لینک ${fa}`, `${en} link`, `رابط ${ar}`)}
    >
      <AppTextField
        errorText={
          isValid
            ? null
            : t(
                `آدرس باید با ${https} شروع شود و روی ${domain} باشد`,
                `The address must start with ${https} and be on ${domain}`,
                `يجب أن يبدأ العنوان بـ ${https} وأن يكون على ${domain}`,
              )
        }
        helperText={t(`یک صفحه‌ی https روی ${domain}`, `An https page on ${domain}`, `صفحة https على ${domain}`)}
        hint={defaultUrl}
        keyboardType="url"
        label={fieldName}
        onChanged={setTyped}
        textDirection="ltr"
        value={typed}
      />
      <div className="flex flex-wrap gap-8">
        <AppButton
          disabled={!isValid}
          icon="open_in_new"
          label={t('باز کردن لینک', 'Open link', 'فتح الرابط')}
          onPress={() => openExternalLink(address)}
          size="sm"
          variant="outline"
        />
        {defaultUrl && !isUsual && (
          <AppButton
            icon="restart_alt"
            label={t('بازگشت به پیش‌فرض', 'Reset to default', 'استعادة الافتراضي')}
            onPress={() => setTyped(defaultUrl)}
            size="sm"
            variant="ghost"
          />
        )}
      </div>
      <p className="text-caption text-text-muted">{t(...whoSees(store))}</p>
      <NotesBox
        notes={[
          t(
            'برای امنیت کاربران فقط آدرسی روی دامنه‌ی خود همان فروشگاه پذیرفته می‌شود؛ کاربر کافه‌بازار هیچ‌وقت به بیرون از بازار فرستاده نمی‌شود.',
            'To keep users safe, only an address on that store’s own domain is accepted; a Cafe Bazaar user is never sent outside Bazaar.',
            'حفاظًا على المستخدمين، لا يُقبل إلا عنوان على نطاق المتجر نفسه؛ ولا يُرسل مستخدم كافه بازار خارج بازار أبدًا.',
          ),
        ]}
      />
    </FormSheet>
  );
}
