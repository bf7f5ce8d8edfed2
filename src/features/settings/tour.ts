// The tour of the profile.

import { shown, told } from '#core/live/tour-steps.ts';
import type { TourBuilder } from '#core/navigation/index.ts';

/**
 * The first and last steps are only told; the middle one points at a row. Its key,
 * `settings.security`, has to equal the `tourKey` of the security row in the settings catalogue,
 * so change the two together. Each title and text is a triple in the order Persian, English,
 * Arabic, and that order must be kept.
 */
export const profileTour: TourBuilder = async () => ({
  route: '/app/profile',
  steps: [
    told(
      'person',
      ['این تویی', 'This is you', 'هذا أنت'],
      [
        'بالای صفحه روی نامت بزن تا عوضش کنی، یا روی عکس تا عکس تازه بگذاری.',
        'At the top, tap your name to change it, or the picture for a new one.',
        'في الأعلى اضغط على اسمك لتغييره، أو على الصورة لوضع أخرى.',
      ],
    ),
    shown(
      'settings.security',
      'shield',
      ['امنیت و ورود', 'Security & login', 'الأمان وتسجيل الدخول'],
      [
        'رمز، اثر انگشت و دستگاه‌هایی که واردند.',
        'Password, fingerprint and the devices signed in.',
        'كلمة المرور والبصمة والأجهزة المسجلة.',
      ],
    ),
    told(
      'language',
      ['زبان و تم', 'Language and theme', 'اللغة والمظهر'],
      [
        'سه زبان، روشن یا تیره؛ همان لحظه عوض می‌شود.',
        'Three languages, light or dark; it changes at once.',
        'ثلاث لغات، فاتح أو داكن؛ يتغير فورًا.',
      ],
    ),
  ],
});
