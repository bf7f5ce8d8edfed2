// Asks where a link in a text shall lead.
import { useState } from 'react';
import { classifyLink } from '#core/model/links.ts';
import { wholeAddress } from '#core/model/markdown-editing.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { AppTextField } from '../fields/app-text-field.tsx';
import type { IconName } from '../icons/icon.tsx';
import { showAppSheet } from '../messages/sheets.ts';
import { FormSheet } from '../pages/form-sheet.tsx';

/**
 * What the sheet gives back when it is saved.
 */
export interface ChosenLink {
  /**
   * Trimmed on saving. It may be empty, as only the address is demanded.
   */
  readonly label: string;
  /**
   * The result of wholeAddress, not the raw words of the field.
   */
  readonly address: string;
}

/** A part of the app that a text can lead to. */
export interface LinkedSection {
  readonly icon: IconName;
  readonly label: string;
  /**
   * Also the React key of its button, so no two sections may share one.
   */
  readonly route: string;
}

/** Where links of a text may lead. */
export interface LinkPlaces {
  sections?: readonly LinkedSection[];
  /** Whether there is such a place, beyond the form of the address. */
  leadsSomewhere?: (address: string) => boolean;
}

interface LinkSheetOptions extends LinkPlaces {
  /** The words that are selected. */
  label: string;
}

/**
 * The promise yields the choice. useMarkdownEditor inserts nothing when it comes back empty.
 */
export const askForLink = (options: LinkSheetOptions) => showAppSheet<ChosenLink>(() => <LinkSheet {...options} />);

function LinkSheet({ label: selected, sections = [], leadsSomewhere }: LinkSheetOptions) {
  const t = useTexts();
  const [typed, setTyped] = useState('');
  // The selection only seeds this state; from then on the field owns the label.
  const [label, setLabel] = useState(selected);
  // Worked out anew on each render and kept apart from the typed text, so that the field does not
  // rewrite itself under the caret.
  const address = wholeAddress(typed);
  // The form is judged first, and leadsSomewhere is asked only about an address that passed.
  // Without that check, "?? true" lets the form alone decide.
  const isOpenable = classifyLink(address) !== undefined && (leadsSomewhere?.(address) ?? true);
  const addressText = t('نشانی', 'URL', 'الرابط');
  return (
    <FormSheet<ChosenLink>
      missing={[!isOpenable && (address ? t('نشانی‌ای که باز شود', 'a URL that opens', 'رابط يُفتح') : addressText)]}
      save={() => ({ label: label.trim(), address })}
      saveLabel={t('درج', 'Insert', 'إدراج')}
      title={t('افزودن لینک', 'Add link', 'إضافة رابط')}
    >
      <AppTextField
        errorText={
          address && !isOpenable
            ? t(
                'این نشانی جایی باز نمی‌شود؛ نشانی https یا یکی از بخش‌های اپ را بده.',
                'This address can’t be opened; use an https address or a section of the app.',
                'لا يمكن فتح هذا العنوان؛ استخدم عنوان https أو قسمًا من التطبيق.',
              )
            : null
        }
        keyboardType="url"
        label={addressText}
        onChanged={setTyped}
        prefixIcon="link"
        textDirection="ltr"
        value={typed}
      />
      <AppTextField label={t('متن لینک', 'Link text', 'نص الرابط')} onChanged={setLabel} value={label} />
      {sections.length > 0 && (
        <div>
          <h3 className="pb-8 text-caption text-text-muted">
            {t('لینک به بخشی از اپ', 'Link to a section of the app', 'رابط إلى قسم في التطبيق')}
          </h3>
          <div className="flex flex-wrap gap-8">
            {sections.map((section) => (
              <AppButton
                icon={section.icon}
                key={section.route}
                label={section.label}
                onPress={() => {
                  // The route takes the same way as typed text, through wholeAddress and the check
                  // above. It is stored as it is, because the highlighted button is found by
                  // comparing the field with the route.
                  setTyped(section.route);
                  // Only a blank label is filled: "  " gives way to the name of the section, while
                  // words that were selected or typed stay.
                  if (!label.trim()) setLabel(section.label);
                }}
                size="sm"
                variant={typed.trim() === section.route ? 'primary' : 'outline'}
              />
            ))}
          </div>
        </div>
      )}
    </FormSheet>
  );
}
