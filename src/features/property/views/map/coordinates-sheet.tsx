// A place given as two numbers, as another map shows them.
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { type Spot, typedSpot } from '../../logic/spot.ts';

export function CoordinatesSheet({ spot }: { spot: Spot }) {
  const t = useTexts();
  // Kept as text, so that half-typed input such as "35." survives. The start values are rounded to
  // six decimals: 35.12345678 becomes "35.123457", and saving it untouched returns that rounded
  // place.
  const [{ latitude, longitude }, setTexts] = useFormState({
    latitude: spot.latitude.toFixed(6),
    longitude: spot.longitude.toFixed(6),
  });
  // Parsed again on each render, and used both for the missing notice and for saving. The
  // assertion in save relies on the sheet not saving while something is missing, since typed is
  // undefined exactly then. Each field passes the other's text along unchanged.
  const typed = typedSpot(latitude, longitude);
  return (
    <FormSheet
      missing={[!typed && t('مختصات درست', 'valid coordinates', 'إحداثيات صحيحة')]}
      save={() => typed!}
      saveLabel={t('برو به این موقعیت', 'Go to this place', 'اذهب إلى هذا الموقع')}
      title={t('ورود دستی مختصات', 'Enter coordinates', 'إدخال الإحداثيات')}
    >
      <AppTextField
        keyboardType="decimal"
        label={t('عرض جغرافیایی (lat)', 'Latitude', 'خط العرض (lat)')}
        onChanged={(text) => setTexts({ latitude: text, longitude })}
        prefixIcon="my_location"
        textDirection="ltr"
        value={latitude}
      />
      <AppTextField
        keyboardType="decimal"
        label={t('طول جغرافیایی (lng)', 'Longitude', 'خط الطول (lng)')}
        onChanged={(text) => setTexts({ latitude, longitude: text })}
        prefixIcon="explore"
        textDirection="ltr"
        value={longitude}
      />
    </FormSheet>
  );
}
