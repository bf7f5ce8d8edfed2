/*
 * Samples of the picture parts to try by hand: the viewer, the preview before an upload and the
 * photo field. Each stands alone and holds what little state it needs.
 */
import { useEffect, useState } from 'react';
import { avatarPicture } from '../avatars/avatar-picture.ts';
import { avatarPresets } from '../avatars/avatar-presets.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { openImageViewer } from './open-image-viewer.tsx';
import { PhotoField } from './photo-field.tsx';
import { type PickedPhoto, pickPhoto } from './pick-photo.ts';
import { SmallPicture } from './small-picture.tsx';
import { showUploadPreview } from './upload-preview.tsx';

const faces = avatarPresets.slice(0, 3).map((avatar) => ({ id: avatar.id, load: () => avatarPicture(avatar) }));
/**
 * Rejects only when it is loaded, and anew each time. A promise rejected beforehand would be
 * reported as unhandled before anybody opened the viewer.
 */
const broken = { id: 'broken', load: () => Promise.reject(new Error('no network')), note: 'No network' };

export const Viewer = () => {
  const [first, setFirst] = useState<Blob>();
  // `void` keeps the promise from being returned, as React takes what an effect returns for its
  // cleanup.
  useEffect(() => void faces[0]!.load().then(setFirst), []);
  return (
    <div className="flex items-center gap-12">
      <div className="size-72 overflow-clip rounded-12">{first && <SmallPicture picture={first} size={72} />}</div>
      <AppButton label="Open" onPress={() => void openImageViewer({ items: [...faces, broken] })} />
    </div>
  );
};

export const Preview = () => {
  const pick = async () => {
    // Only the width is bounded, so a picture of 1000 × 8000 keeps its size.
    const photo = await pickPhoto('gallery', { width: 2000 });
    if (photo) await showUploadPreview({ picture: photo.picture, title: photo.name });
  };
  return <AppButton label="Choose a photo" onPress={() => void pick()} variant="outline" />;
};

export const Field = () => {
  const [photo, setPhoto] = useState<PickedPhoto>();
  return <PhotoField addLabel="Add receipt (optional)" name="Receipt" onChanged={setPhoto} value={photo} />;
};
