// A new password, typed twice, with how many of the rules it meets so far.
import { useId, useState } from 'react';
import { localizedDigits } from '#core/model/format.ts';
import { countMetPasswordRules, passwordRuleCount } from '#core/model/password-rules.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppTextField } from './app-text-field.tsx';
import { showFieldErrors } from './field-focus.tsx';

export interface NewPasswordFieldsProps {
  /** Gets the password while it is strong enough and typed twice the same, and otherwise the field that is to blame. */
  onChanged: (password: string | undefined, missing: string) => void;
  /** The Enter key behind a good one. */
  onSubmitted?: () => void;
  autofocus?: boolean;
}

/**
 * Strong means that every rule is met, not merely most of them.
 */
const isStrong = (password: string) => countMetPasswordRules(password) === passwordRuleCount;

/**
 * Keeps both typed texts to itself and reports only the outcome, after each change in either
 * field. Nothing is reported when it first appears, so the parent has to start out with no
 * password.
 */
export function NewPasswordFields({ onChanged, onSubmitted, autofocus }: NewPasswordFieldsProps) {
  const t = useTexts();
  const ruleId = useId();
  const [password, setPassword] = useState('');
  const [repeated, setRepeated] = useState('');
  const label = t('رمز جدید', 'New password', 'كلمة مرور جديدة');
  const repetitionLabel = t('تکرار رمز', 'Confirm password', 'تأكيد كلمة المرور');
  // Takes both texts as arguments because the state still holds the old ones until the next
  // render. A weak password blames the first field; a strong one with a differing repetition
  // blames the second. For a good pair the second argument is still the repetition's label, so the
  // first argument is what decides.
  const tell = (first: string, second: string) =>
    onChanged(first === second && isStrong(first) ? first : undefined, isStrong(first) ? repetitionLabel : label);
  return (
    <>
      <AppTextField
        autoComplete="new-password"
        autofocus={autofocus}
        describedBy={ruleId}
        label={label}
        obscure
        onChanged={(typed) => {
          // Changing the first field after the repetition was typed is checked against that
          // repetition, so a password reported earlier is withdrawn at once.
          setPassword(typed);
          tell(typed, repeated);
        }}
        value={password}
      />
      <PasswordStrength password={password} ruleId={ruleId} />
      <AppTextField
        autoComplete="new-password"
        errorText={
          repeated && repeated !== password
            ? t('رمزها یکسان نیستند', 'Passwords do not match', 'كلمتا المرور غير متطابقتين')
            : undefined
        }
        label={repetitionLabel}
        obscure
        onChanged={(typed) => {
          setRepeated(typed);
          tell(password, typed);
        }}
        onSubmitted={repeated === password && isStrong(password) ? onSubmitted : showFieldErrors}
        value={repeated}
      />
    </>
  );
}

function PasswordStrength({ password, ruleId }: { password: string; ruleId: string }) {
  const t = useTexts();
  const met = countMetPasswordRules(password);
  // The full count is asked first; below it, three met rules or more give the warning colour and
  // fewer the danger colour.
  const color = met === passwordRuleCount ? 'bg-success' : met >= 3 ? 'bg-warning' : 'bg-danger';
  // The first field points to this text through `ruleId`, so it is read out there. It is written
  // by hand: a change to the rules in the model does not reach it.
  const rule = t(
    'دست‌کم ۸ نویسه، با حرف بزرگ و کوچک انگلیسی، رقم و یک نشانه',
    'At least 8 characters with upper- and lower-case letters, a digit and a symbol',
    '٨ أحرف على الأقل، مع أحرف إنجليزية كبيرة وصغيرة ورقم ورمز',
  );
  // The bar is an image to screen readers, and this count is all they get of it.
  const label = localizedDigits(`${met} / ${passwordRuleCount}`, useLanguage());
  return (
    <div>
      <div aria-label={label} className="flex gap-4" role="img">
        {Array.from({ length: passwordRuleCount }, (_, segment) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a segment is its place
          <span className={`h-4 flex-1 rounded-full ${segment < met ? color : 'bg-current/16'}`} key={segment} />
        ))}
      </div>
      <p className="pt-6 text-label-medium opacity-75" id={ruleId}>
        {rule}
      </p>
    </div>
  );
}
