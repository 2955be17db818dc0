/*
 * Checks how the list draws and measures rows, with sizes that the tests set because nothing is
 * really laid out here. One test shrinks all sizes to zero, the other delivers a row's size late.
 */
import { FlashList } from '@shopify/flash-list';
import { act, render } from '@testing-library/react-native';
import { Text } from 'react-native';

/**
 * Jest lets a mock factory use outer variables only if their names start with "mock". The scale is
 * read at each measurement, so a test can change it midway.
 */
const mockScale = { current: 1 };

jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => {
  const measure = (width: number, height: number) => () => {
    const scale = mockScale.current;
    return { x: 0, y: 0, width: width * scale, height: height * scale };
  };
  return {
    ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
    measureParentSize: measure(400, 800),
    measureFirstChildLayout: measure(400, 0),
    measureItemLayout: measure(400, 80),
  };
});

afterEach(() => {
  mockScale.current = 1;
});

test('a long list that another page covers in the browser does not draw every row', async () => {
  const drawn = new Set<number>();
  const list = (count: number) => (
    <FlashList
      data={Array.from({ length: count }, (_, index) => index)}
      renderItem={({ item }) => {
        drawn.add(item);
        return <Text>{item}</Text>;
      }}
    />
  );
  const { rerender } = render(list(500));
  await act(async () => {});
  expect(drawn.size).toBeGreaterThan(5);

  mockScale.current = 0;
  rerender(list(501));
  await act(async () => {});
  // About ten rows of 80 fit into 800. The set holds the rows of both renders, so drawing all 501
  // would show.
  expect(drawn.size).toBeLessThan(50);
});

test('a row may tell its size when the list has become shorter', async () => {
  const list = (count: number) => (
    <FlashList
      data={Array.from({ length: count }, (_, index) => index)}
      renderItem={({ item }) => <Text>{`Row ${item}`}</Text>}
    />
  );
  const { rerender, getByText } = render(list(5));
  await act(async () => {});
  let row = getByText('Row 4').parent;
  while (row && !row.props.onLayout) row = row.parent;
  const tellSize = row?.props.onLayout;
  rerender(list(1));
  await act(async () => {});
  // The handler was taken while row 4 existed. Now one row is left, and the call must not throw.
  tellSize({ nativeEvent: { layout: { x: 0, y: 0, width: 400, height: 90 } } });
});
