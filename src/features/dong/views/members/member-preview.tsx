// The person who is being added, as they take shape while somebody types.
import { localizedDigits } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { PersonAvatar } from '#core/ui/cards/person-avatar.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { memberNameText } from '../texts.ts';

/**
 * Plain values derived by the sheet on each render; the preview holds no state of its own.
 */
export interface MemberPreviewProps {
  /**
   * Already trimmed by the sheet, so blanks alone still show the placeholder.
   */
  name: string;
  /**
   * The trimmed text of the field, not the normalized number, so it may be incomplete. Empty hides
   * its line.
   */
  mobile: string;
  isFromContacts: boolean;
  /** Present once there is something to clear. */
  onClear: (() => void) | undefined;
}

/**
 * The key of the animated span changes only between placeholder and avatar. React therefore mounts
 * it anew, and the pop-in plays, when the first letter arrives or the name is emptied, but not for
 * each further letter.
 */
export function MemberPreview({ name, mobile, isFromContacts, onClear }: MemberPreviewProps) {
  const t = useTexts();
  // Only the digits on screen follow the language. The line itself stays left to right, so the
  // number keeps its order in a right-to-left layout.
  const language = useLanguage();
  return (
    <div className="flex flex-col items-center text-center">
      <span className="animate-pop-in" key={name ? 'avatar' : 'placeholder'}>
        {name ? (
          <PersonAvatar name={name} radius={36} />
        ) : (
          <span className="grid size-72 place-items-center rounded-full border border-border bg-surface-muted text-icon-muted">
            <Icon name="person_add" size={30} />
          </span>
        )}
      </span>
      <p className={`line-clamp-1 pt-10 text-body font-bold ${name ? '' : 'text-text-secondary'}`}>
        {name || memberNameText(t)}
      </p>
      {mobile && (
        <p className="pt-3 text-caption text-text-secondary" dir="ltr">
          {localizedDigits(mobile, language)}
        </p>
      )}
      {isFromContacts && (
        <span className="pt-8">
          <StatusChip
            icon="check_circle"
            label={t('از مخاطبین', 'From contacts', 'من جهات الاتصال')}
            variant="primary"
          />
        </span>
      )}
      {onClear && (
        <AppButton icon="close" label={t('پاک کردن', 'Clear', 'مسح')} onPress={onClear} size="sm" variant="ghost" />
      )}
    </div>
  );
}
