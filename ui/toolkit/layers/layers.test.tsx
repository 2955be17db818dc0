import { act, render, screen } from '@testing-library/react-native';
import { BackHandler } from 'react-native';
import { Text } from '@/ui/text/Text';
import { Layer } from './Layer';
import { LayerHost } from './LayerHost';

function pressBack() {
  const listener = jest.mocked(BackHandler.addEventListener).mock.lastCall?.[1];
  act(() => void listener?.({ type: 'hardwareBackPress', timeStamp: 0 }));
}

test('nothing that is open can be reached or dismissed while the lock is up', () => {
  jest.spyOn(BackHandler, 'addEventListener');
  const closeDialog = jest.fn();
  const app = (isLocked: boolean) => (
    <LayerHost>
      <Text>screen</Text>
      {isLocked ? (
        <Layer name="appLock">
          <Text>locked</Text>
        </Layer>
      ) : null}
      <Layer name="dialog" onDismiss={closeDialog}>
        <Text>dialog</Text>
      </Layer>
    </LayerHost>
  );
  const { rerender } = render(app(true));
  expect(screen.getByText('locked')).toBeOnTheScreen();
  expect(screen.queryByText('dialog', { includeHiddenElements: false })).toBeNull();
  pressBack();
  expect(closeDialog).not.toHaveBeenCalled();

  rerender(app(false));
  expect(screen.queryByText('dialog', { includeHiddenElements: false })).toBeOnTheScreen();
  expect(screen.queryByText('screen', { includeHiddenElements: false })).toBeNull();
  pressBack();
  expect(closeDialog).toHaveBeenCalledTimes(1);
});
